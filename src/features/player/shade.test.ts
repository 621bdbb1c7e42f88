import { shadeFor } from './shade';

test('only colours too bright for white text are darkened', () => {
  expect(shadeFor(['#1f2b1e', '#2d3e2b', '#1f2b1e'])).toBe(0);
  expect(shadeFor(['#8B8B3D', '#9A9A44', '#8B8B3D'])).toBeCloseTo(0.23, 1);
  expect(shadeFor(['#ffffff'])).toBeGreaterThan(0.5);
});
