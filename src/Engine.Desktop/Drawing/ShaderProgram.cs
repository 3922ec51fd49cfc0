/*
 * Wraps a linked program and finds its inputs by property id. The constructor asks the driver once
 * for the active inputs and sorts them into vectors, matrices and samplers, giving each sampler a
 * texture unit. Use has to come before Set and Apply, because they write to the program in use.
 * Set writes single values; Apply writes those of a material, but skips the vectors while the
 * program still holds them from the same material in the same version.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>One compiled program. Its inputs are found by the names of material properties: vectors, matrices and textures.</summary>
public sealed unsafe class ShaderProgram
{
    private readonly record struct Slot(int Property, int Location);

    private readonly GL _gl;
    private readonly GpuTextures _textures;
    private readonly uint _handle;
    private readonly Slot[] _vectors, _samplers;        // a sampler's location is its texture unit
    private readonly Dictionary<int, int> _locations = [];
    private int _materialId, _materialVersion, _globalVersion;

    internal ShaderProgram(GL gl, GpuTextures textures, uint handle)
    {
        (_gl, _textures, _handle) = (gl, textures, handle);
        // Needed by Uniform1 below, which writes to the program in use.
        gl.UseProgram(handle);
        BindBlock("Frame", 0);
        BindBlock("Bones", 1);
        gl.GetProgram(handle, ProgramPropertyARB.ActiveUniforms, out int count);
        List<Slot> vectors = [], samplers = [];
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(handle, i, out _, out UniformType type);
            int location = gl.GetUniformLocation(handle, name);
            if (location < 0) continue;                 // lies in a block
            int id = Shader.PropertyId(name);
            if (type is UniformType.FloatVec4 or UniformType.FloatMat4) _locations[id] = location;
            if (type == UniformType.FloatVec4) vectors.Add(new Slot(id, location));
            else if (type != UniformType.FloatMat4)
            {
                // Whatever is neither a vec4 nor a mat4 lands here, so the only other inputs to
                // declare outside blocks are samplers. The unit is the number of samplers found so
                // far: 0, then 1, then 2.
                gl.Uniform1(location, samplers.Count);
                samplers.Add(new Slot(id, samplers.Count));
            }
        }
        (_vectors, _samplers) = ([.. vectors], [.. samplers]);
    }

    public void Use() => _gl.UseProgram(_handle);

    /// <summary>For the program in use; a name that it does not know is ignored.</summary>
    public void Set(int property, Vector4 value)
    {
        if (!_locations.TryGetValue(property, out int location)) return;
        _gl.Uniform4(location, value.X, value.Y, value.Z, value.W);
        // A value of the material may be overwritten now, so the next Apply has to send them all.
        // This counts on no material having the id 0.
        _materialId = 0;
    }

    public void Set(int property, in Matrix4x4 value)
    {
        if (!_locations.TryGetValue(property, out int location)) return;
        // Sent as it lies in memory. GLSL reads the rows as columns, so a row vector times the
        // matrix here is the matrix times a column vector there.
        fixed (Matrix4x4* p = &value) _gl.UniformMatrix4(location, 1, false, (float*)p);
    }

    public void Set(int property, TextureTarget target, uint texture)
    {
        foreach (Slot slot in _samplers)
            if (slot.Property == property) _textures.Bind(slot.Location, target, texture);
    }

    public void Set(int property, Texture? texture) => Set(property, TextureTarget.Texture2D, _textures.Get(texture));

    /// <summary>Takes every value from the material, else from those for all shaders, else none.</summary>
    internal void Apply(Material material)
    {
        if (_materialId != material.InstanceId || _materialVersion != material.Version || _globalVersion != Shader.GlobalVersion)
        {
            _materialId = material.InstanceId;
            _materialVersion = material.Version;
            _globalVersion = Shader.GlobalVersion;
            foreach (Slot slot in _vectors)
            {
                if (!material.TryGet(slot.Property, out Vector4 v)) Shader.TryGetGlobal(slot.Property, out v);
                // Materials count offsets from the lower left corner, pictures have their first row on top.
                if (slot.Property == GpuTextures.MainPlacement) v.W = 1 - v.Y - v.W;
                // For the placement, a Y of 0.5 with a W of 0 sends 0.5 as W; a Y of 1 with a W of
                // 0 still sends 0.
                _gl.Uniform4(slot.Location, v.X, v.Y, v.Z, v.W);
            }
        }
        // Texture units belong to the whole context and other programs change them, so textures
        // are bound each time, while the vectors stay with the program.
        foreach (Slot slot in _samplers)
        {
            if (_textures.Shared(slot.Property) is { } shared) _textures.Bind(slot.Location, shared.Target, shared.Handle);
            else
            {
                Texture? texture = material.GetTexture(slot.Property);
                _textures.Bind(slot.Location, TextureTarget.Texture2D,
                    _textures.Get(texture != null ? texture : Shader.GlobalTexture(slot.Property)));
            }
        }
    }

    private void BindBlock(string name, uint binding)
    {
        uint block = _gl.GetUniformBlockIndex(_handle, name);
        // The driver answers with the largest uint when the program has no such block.
        if (block != uint.MaxValue) _gl.UniformBlockBinding(_handle, block, binding);
    }
}
