// Replaces all other programs where only the outline of things counts.
#ifdef FRAGMENT
in vec2 vUv;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _Color, _Cutoff, _COLORMASK_Color;
void main()
{
#ifdef CUTOUT
    if (texture(_MainTex, vUv).a * _Color.a < _Cutoff.x) discard;
#endif
    result = _COLORMASK_Color;
}
#endif
