// The far background: bands of colour about the horizon, or a picture round about, and a soft sun.
#ifdef VERTEX
out vec2 vPosition;
void main()
{
    vPosition = vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID >> 1) * 4 - 1);
    gl_Position = vec4(vPosition, 1.0, 1.0);        // on the far plane
}
#endif
#ifdef FRAGMENT
in vec2 vPosition;
out vec4 result;
uniform vec4 _Scale;            // half the width and height of the picture at distance 1; the height is negative in textures
uniform vec4 _Top, _Middle, _Horizon, _Ground, _Color, _Rotation;
uniform vec4 _SkyBlend, _Mood1, _Mood2, _Mood3;     // the blend runs from 0, the sky as it is, through three other lights
#ifdef PICTURE
uniform sampler2D _MainTex;
#endif
vec3 mood()
{
    vec3 c = mix(vec3(1.0), _Mood1.rgb, clamp(_SkyBlend.x, 0.0, 1.0));
    c = mix(c, _Mood2.rgb, clamp(_SkyBlend.x - 1.0, 0.0, 1.0));
    return mix(c, _Mood3.rgb, clamp(_SkyBlend.x - 2.0, 0.0, 1.0)) * _Color.rgb;
}

void main()
{
    vec3 d = normalize(cameraForward.xyz + cameraRight.xyz * vPosition.x * _Scale.x + cameraUp.xyz * vPosition.y * _Scale.y);
#ifdef PICTURE
    result = vec4(texture(_MainTex, vec2(atan(d.x, d.z) / 6.2831853 + 0.5 + _Rotation.y / 360.0, acos(d.y) / 3.1415927)).rgb * mood(), 1.0);
#else
    vec3 c = mix(_Horizon.rgb, _Middle.rgb, smoothstep(0.0, 0.18, d.y));
    c = mix(c, _Top.rgb, smoothstep(0.05, 0.5, d.y));
    c = mix(c, _Ground.rgb, smoothstep(0.0, -0.25, d.y));
    float sun = max(-dot(d, lightDirection.xyz), 0.0);
    for (int i = 0; i < 6; i++) sun *= sun;             // to the power of 64
    result = vec4(c * mood() + vec3(0.36, 0.32, 0.24) * sun, 1.0);
#endif
}
#endif
