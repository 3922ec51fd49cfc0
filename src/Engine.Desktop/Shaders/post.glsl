// Passes over a whole picture. BRIGHT and BLUR work at a quarter of the size; the last pass does all full-size work at once.
#ifdef VERTEX
out vec2 vUv;
void main()
{
    vUv = vec2((gl_VertexID & 1) * 2, (gl_VertexID >> 1) * 2);
    gl_Position = vec4(vUv * 2.0 - 1.0, 0.0, 1.0);
}
#endif
#ifdef FRAGMENT
in vec2 vUv;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Texel;            // xy: one texel, or one step of the blur
uniform vec4 _Bloom_Params;     // x: threshold, y: intensity
#ifdef BLOOM
uniform sampler2D _Bloom;
#endif
#ifdef DOF
uniform sampler2D _Blurred;
uniform sampler2D _Depth;
uniform vec4 _Dof_Params;       // near, far, focus, range
#endif
#ifdef TABLE
uniform sampler3D _Lut;
uniform vec4 _Lut_Params;       // x: how much it counts, y: its size, z: 1 when the mask stands on its head
#endif
#ifdef MASK
uniform sampler2D _Mask;
#endif
#ifdef GLITCH
uniform vec4 _Glitch_Params;    // x: strength, y: seconds, z: lines
float noise(float x) { return fract(sin(x * 12.9898) * 43758.5453) * 2.0 - 1.0; }
#endif
void main()
{
#if defined(BRIGHT)
    // Four bilinear taps cover the 4 x 4 texels of the full picture.
    vec3 c = texture(_MainTex, vUv + _Texel.xy * vec2(-1, -1)).rgb + texture(_MainTex, vUv + _Texel.xy * vec2(1, -1)).rgb
           + texture(_MainTex, vUv + _Texel.xy * vec2(-1, 1)).rgb + texture(_MainTex, vUv + _Texel.xy * vec2(1, 1)).rgb;
    result = vec4(max(c * 0.25 - _Bloom_Params.x, 0.0), 1.0);
#elif defined(BLUR)
    // Nine taps of a Gaussian in five bilinear fetches.
    vec3 c = texture(_MainTex, vUv).rgb * 0.227027;
    c += (texture(_MainTex, vUv + _Texel.xy * 1.384615).rgb + texture(_MainTex, vUv - _Texel.xy * 1.384615).rgb) * 0.316216;
    c += (texture(_MainTex, vUv + _Texel.xy * 3.230769).rgb + texture(_MainTex, vUv - _Texel.xy * 3.230769).rgb) * 0.070270;
    result = vec4(c, 1.0);
#else
    vec2 uv = vUv;
#ifdef GLITCH
    uv.x += noise(floor(uv.y * _Glitch_Params.z) + _Glitch_Params.y) * _Glitch_Params.x * 0.1;
#endif
    vec4 picture = texture(_MainTex, uv);
    vec3 c = picture.rgb;
#ifdef DOF
    float z = texture(_Depth, uv).r * 2.0 - 1.0;
    float distance = 2.0 * _Dof_Params.x * _Dof_Params.y / (_Dof_Params.y + _Dof_Params.x - z * (_Dof_Params.y - _Dof_Params.x));
    c = mix(c, texture(_Blurred, uv).rgb, smoothstep(0.0, 1.0, (abs(distance - _Dof_Params.z) - _Dof_Params.w) / _Dof_Params.w));
#endif
#ifdef BLOOM
    c += texture(_Bloom, uv).rgb * _Bloom_Params.y * (1.0 - clamp(c, 0.0, 1.0));      // halos, but no washed-out picture
#endif
    c = clamp(c, 0.0, 1.0);
#ifdef TABLE
    float share = _Lut_Params.x;
#ifdef MASK
    share *= texture(_Mask, vec2(uv.x, abs(_Lut_Params.z - uv.y))).r;
#endif
    c = mix(c, texture(_Lut, c * ((_Lut_Params.y - 1.0) / _Lut_Params.y) + 0.5 / _Lut_Params.y).rgb, share);
#endif
    result = vec4(c, picture.a);
#endif
}
#endif
