/** World records begin their own addresses with this; answers carry the address they were asked at. */
export const ORIGIN = 'http://stand-in';
