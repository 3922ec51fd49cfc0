/*
 * Builds shader programs from text and keeps them for later calls. Each Get looks into its own
 * dictionary and on a miss goes through Make to Compile, which puts the defines and shared texts
 * before the file's own, compiles both stages and links them. A failure reaches Make as an
 * InvalidOperationException; Make logs it and compiles "missing" instead. The result is kept under
 * the key that was asked for, so a broken shader is not tried again.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>All programs, compiled on first use. One that does not compile is reported once, and a glaring pattern stands for it.</summary>
public sealed class ShaderPrograms
{
    private readonly GL _gl;
    private readonly GpuTextures _textures;
    private readonly Dictionary<(string File, int Variant), ShaderProgram> _all = [];
    private readonly Dictionary<(string File, string Defines), ShaderProgram> _byDefines = [];

    internal ShaderPrograms(GL gl, GpuTextures textures) => (_gl, _textures) = (gl, textures);

    /// <summary>Reads the text of a shader file; tests put their own here.</summary>
    internal Func<string, string> Read { get; set; } = ReadResource;

    /// <param name="file">without its ending</param>
    /// <param name="defines">words for the file's own #ifdefs, with blanks between</param>
    public ShaderProgram Get(string file, string defines = "")
    {
        // The words are compared as text, so the same ones in another order make a second program.
        if (_byDefines.TryGetValue((file, defines), out ShaderProgram? program)) return program;
        return _byDefines[(file, defines)] = Make(file, defines, isGeometry: false);
    }

    /// <summary>A program for things of the world.</summary>
    internal ShaderProgram Get(string file, ShaderVariant variant)
    {
        if (_all.TryGetValue((file, (int)variant), out ShaderProgram? program)) return program;
        string defines = variant == ShaderVariant.None
            ? ""
            : variant.ToString().ToUpperInvariant().Replace(",", "", StringComparison.Ordinal);
        if (file == "effect") defines += " EFFECT";
        // The outline and depth variants go without LIT. Skin and Shadow together give "SKIN
        // SHADOW LIT" for this file.
        if (file == "lit" && (variant & (ShaderVariant.Outline | ShaderVariant.Depth)) == 0) defines += " LIT";
        return _all[(file, (int)variant)] = Make(file, defines.Trim(), isGeometry: file != "sky");
    }

    private ShaderProgram Make(string file, string defines, bool isGeometry)
    {
        uint handle;
        try { handle = Compile(file, defines, isGeometry); }
        catch (InvalidOperationException e)
        {
            Log.Error(e.Message);
            // If this fails too, nothing here catches it and the exception reaches the caller of
            // Get.
            handle = Compile("missing", defines, isGeometry);
        }
        return new ShaderProgram(_gl, _textures, handle);
    }

    private uint Compile(string file, string defines, bool isGeometry)
    {
        string head = string.Concat(defines.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static d => $"#define {d}\n"));
        string body = Read("frame") + (isGeometry ? "#define GEOMETRY\n" + Read("geometry") : "") + "#line 1\n" + Read(file);
        uint program = _gl.CreateProgram();
        (ShaderType, string)[] stages = [(ShaderType.VertexShader, "VERTEX"), (ShaderType.FragmentShader, "FRAGMENT")];
        foreach ((ShaderType type, string stage) in stages)
        {
            uint shader = _gl.CreateShader(type);
            // The version has to stand before all else. The stage's word lets one text hold both
            // stages.
            _gl.ShaderSource(shader, $"#version 330 core\n#define {stage}\n{head}{body}");
            _gl.CompileShader(shader);
            _gl.GetShader(shader, ShaderParameterName.CompileStatus, out int isCompiled);
            if (isCompiled == 0) throw Failed(program, $"{file} [{defines}] {stage}: {_gl.GetShaderInfoLog(shader)}");
            _gl.AttachShader(program, shader);
            _gl.DeleteShader(shader);                   // goes when the program goes
        }
        _gl.LinkProgram(program);
        _gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out int isLinked);
        return isLinked != 0 ? program : throw Failed(program, $"{file} [{defines}]: {_gl.GetProgramInfoLog(program)}");
    }

    /// <summary>
    /// The driver's log is already in the text when this runs, so the program can be deleted.
    /// </summary>
    private InvalidOperationException Failed(uint program, string text)
    {
        _gl.DeleteProgram(program);
        return new InvalidOperationException("Shader " + text.Trim());
    }

    private static string ReadResource(string file)
    {
        using Stream? stream = typeof(ShaderPrograms).Assembly.GetManifestResourceStream(file + ".glsl");
        // The same kind of exception as for a failed compile, so that Make lets "missing" stand in
        // here too.
        if (stream is null) throw new InvalidOperationException($"Shader {file}: there is no such file.");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
