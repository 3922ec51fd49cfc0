// How far things are: near ones are dark, far ones light.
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
uniform sampler2D _Depth;
uniform vec4 _Depth_Params;     // near, far, 1 for an orthographic camera
void main()
{
    float z = texture(_Depth, vUv).r;
    float near = _Depth_Params.x, far = _Depth_Params.y;
    if (_Depth_Params.z < 0.5) z = (2.0 * near * far / (far + near - (z * 2.0 - 1.0) * (far - near)) - near) / (far - near);
    result = vec4(vec3(z), 1.0);
}
#endif
