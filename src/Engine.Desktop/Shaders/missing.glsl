// Shows that the wanted program does not work.
#if defined(VERTEX) && !defined(GEOMETRY)
void main() { gl_Position = vec4(2.0, 2.0, 2.0, 1.0); }       // outside: nothing is seen
#endif
#ifdef FRAGMENT
out vec4 result;
void main() { result = vec4(1.0, 0.0, mod(floor(gl_FragCoord.x / 8.0) + floor(gl_FragCoord.y / 8.0), 2.0), 1.0); }
#endif
