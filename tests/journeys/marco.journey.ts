import { expect, test } from './journey';

for (const portal of ['admin', 'profesor', 'alumnos', 'tutor'])
  test(`the start page of /${portal}/ stands in its frame`, async ({ page, checkAccessibility }) => {
    await page.goto(`/${portal}/dashboard.html`);
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
    await checkAccessibility();
  });
