using Engine.Desktop;

namespace Vandrix.ContentTool;

/// <summary>content sheet effects: each effect as a strip of frames, played at a hero's feet before the battle's camera.</summary>
internal sealed class EffectSheet
{
    private const int Width = 240, Height = 260, Columns = 8, UsualFrames = 24;
    private const string Hero = "figures/an00_model";

    private static readonly Lazy<Dictionary<string, string>> s_paths = new(static () => Resources.Folders
        .SelectMany(static place => new SourceFolder(place).Files("", ".tree"))
        .GroupBy(static path => Path.GetFileNameWithoutExtension(path))
        .ToDictionary(static paths => paths.Key, static paths => Path.ChangeExtension(paths.First(), null)));

    private readonly string[] _look;
    private readonly int _frames;
    private readonly SceneObject _template;

    /// <param name="look">words of: an attribute, "red", "high" for what is played at the chest of somebody ahead, the
    /// number of frames that the strip spans</param>
    private EffectSheet(SceneObject template, string[] look)
    {
        _template = template;
        _look = look;
        _frames = UsualFrames;
        foreach (string word in look)
            if (int.TryParse(word, out int frames)) _frames = Math.Max(Columns, frames);
    }

    /// <returns>the exit code</returns>
    public static int Run(string folder, string[] rows)
    {
        LabelTexts.Register();                          // and with it the components of the game
        using var page = new SKBitmap(Width * Columns, Height * rows.Length);
        using var canvas = new SKCanvas(page);
        for (int row = 0; row < rows.Length; row++)
        {
            string[] words = rows[row].Split(':');
            Loop.Reset();
            SceneObject? template = Resources.Load<SceneObject>(PathOf(words[0]));
            if (template == null)
            {
                Console.Error.WriteLine($"There is no effect {words[0]}.");
                return 1;
            }
            new EffectSheet(template, words[1..]).Draw(canvas, row * Height);
        }
        Directory.CreateDirectory(folder);
        string target = Path.Combine(folder, "effects.png");
        File.WriteAllBytes(target, MadeFile.Png(target, page).Bytes);
        Console.WriteLine(target);
        return 0;
    }

    /// <summary>Where a template lies. Those of the kits are made of patterns, and lie where a build has put them.</summary>
    public static string PathOf(string template) => s_paths.Value.GetValueOrDefault(template, template);

    /// <summary>What effects need, without a camera.</summary>
    public static void BuildGround()
    {
        _ = new SceneObject("Clock", typeof(KyGameTimer));
        new SceneObject("Light", typeof(Light)).Transform.EulerAngles = new Vector3(47, 70, 0);
        AddGround(-1, new Color(0.61f, 0.73f, 0.38f));
        AddGround(1, new Color(0.87f, 0.74f, 0.54f));
    }

    private static void BuildScene()
    {
        BuildGround();
        Camera camera = new SceneObject("Camera", typeof(Camera)).GetComponent<Camera>()!;
        camera.FieldOfView = 38;
        camera.Transform.Position = new Vector3(1.2f, 3.6f, -6.6f);
        camera.Transform.LookAt(new Vector3(0, 0.9f, 1.2f));
        SceneObject? hero = Resources.Load<SceneObject>(Hero);
        if (hero != null) EngineObject.Copy(hero);
    }

    /// <summary>Grass on one side and paving on the other: an effect must show on both.</summary>
    private static void AddGround(int side, Color color)
    {
        const float Size = 200;
        MeshRenderer ground = new SceneObject("Ground", typeof(MeshRenderer)).GetComponent<MeshRenderer>()!;
        ground.Mesh = Mesh.Plane;
        ground.SharedMaterial = new Material(Shader.Find("Plain_BG")!) { Color = color };
        ground.Transform.LocalScale = new Vector3(Size);
        ground.Transform.Position = new Vector3(side * Size / 2, 0, 0);
    }

    private void Draw(SKCanvas canvas, int top)
    {
        using var window = new GameWindow(new GameSettings("Sheet", Width, Height, IsOffscreen: true, _frames));
        BuildScene();
        SceneObject effect = Play();
        int frame = 0, column = 0;
        window.Drawn += () =>
        {
            frame++;
            if (frame == _frames * 3 / 4 && effect != null) effect.SendPlayOut(reset: true);
            if (column == Columns || frame < FrameOf(column)) return;
            using SKImage picture = SKImage.FromEncodedData(Texture2D.FromWindow().EncodePng());
            canvas.DrawImage(picture, column++ * Width, top, SKSamplingOptions.Default);
        };
        window.Run();
    }

    /// <summary>The first frames, in which most happens, lie closest together.</summary>
    private int FrameOf(int column) => 1 + column + (_frames - Columns) * column * column / ((Columns - 1) * (Columns - 1));

    private SceneObject Play()
    {
        SceneObject effect = EngineObject.Copy(_template);
        if (_look.Contains("high")) effect.Transform.Position = new Vector3(0, 0.9f, 1.5f);
        foreach (ITeamColorEffectHandler handler in effect.GetComponentsInChildren<ITeamColorEffectHandler>(includeInactive: true))
            handler.SetTeamColor(_look.Contains("red") ? EGroupId.Red : EGroupId.Blue);
        EAttributeType attribute =
            Array.Find(Enum.GetValues<EAttributeType>(), known => _look.Contains($"{known}", StringComparer.OrdinalIgnoreCase));
        if (attribute == EAttributeType.None) return effect;
        foreach (var colors in effect.GetComponentsInChildren<KyBattleFxAttributeColorSettingProperty>(includeInactive: true))
            colors.AdaptProperty(attribute);
        return effect;
    }
}
