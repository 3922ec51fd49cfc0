using Engine.Desktop;

namespace Vandrix.ContentTool;

/// <summary>
/// content sheet blows: how a player sees the heroes strike, from behind and with their effects. The sheet bears no names, so
/// that one can try whether the blows tell who strikes.
/// </summary>
internal sealed class BlowSheet
{
    private const int Width = 190, Height = 210, Columns = 8;

    /// <summary>A blow is played from so many frames before it hits, and drawn so many later.</summary>
    private const int Lead = 4, Late = 3;
    private const string Victim = "figures/kz00_model", Attack = "Attack", Effect = "Effect=";

    private readonly Blow[] _blows;
    private readonly List<SceneObject> _shown = [];
    private int _count, _frame;

    private BlowSheet(Blow[] blows) => _blows = blows;

    /// <param name="heroes">all, if there are none</param>
    /// <param name="clips">only the last strike, if there are none</param>
    /// <returns>the exit code</returns>
    public static int Run(string folder, string[] heroes, string[] clips)
    {
        LabelTexts.Register();                          // and with it the components of the game
        var source = new SourceFolder(Resources.Folders[0]);
        var mistakes = new Mistakes();
        var common = new ClipBook(HeroMaker.Clips, source.Text(HeroMaker.Clips), mistakes);
        if (heroes.Length == 0) heroes = [.. Kit.OfHeroes(source).Select(static kit => kit.Name)];
        if (clips.Length == 0) clips = ["attack3"];
        Blow[] blows = [.. from hero in heroes
            let kit = Kit.Of(source, hero)
            let book = kit.Book(common)
            let manner = Manner.Of(kit.Recipe())
            from clip in clips
            select new Blow(hero, book[clip, manner])];
        foreach (string[] row in heroes.Chunk(Math.Max(1, Columns / clips.Length))) Console.WriteLine(string.Join(' ', row));
        Directory.CreateDirectory(folder);
        string file = Path.Combine(folder, "blows.png");
        using SKBitmap page = new BlowSheet(blows).Draw(Columns / clips.Length * clips.Length);
        File.WriteAllBytes(file, MadeFile.Png(file, page).Bytes);
        Console.WriteLine(file);
        foreach (SourceError mistake in mistakes.All) Console.WriteLine(mistake);
        return mistakes.Count > 0 ? 1 : 0;
    }

    private SKBitmap Draw(int columns)
    {
        var page = new SKBitmap(Width * columns, Height * ((_blows.Length + columns - 1) / columns));
        using var canvas = new SKCanvas(page);
        Loop.Reset();
        int frames = _blows.Length * (Lead + Late + 1);
        using var window = new GameWindow(new GameSettings("Sheet", Width * 2, Height * 2, IsOffscreen: true, frames));
        EffectSheet.BuildGround();
        Camera camera = new SceneObject("Camera", typeof(Camera)).GetComponent<Camera>()!;
        camera.FieldOfView = 27;
        camera.Transform.Position = new Vector3(1.5f, 3.5f, -6.9f);
        camera.Transform.LookAt(new Vector3(0.1f, 1, 0.6f));
        Begin();
        window.Drawn += () =>
        {
            _frame++;
            Play();
            if (_frame <= Lead + Late) return;
            using SKImage picture = SKImage.FromEncodedData(Texture2D.FromWindow().EncodePng());
            (int row, int column) = Math.DivRem(_count++, columns);
            var cell = SKRect.Create(column * Width, row * Height, Width - 2, Height - 2);
            canvas.DrawImage(picture, cell, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            Begin();
        };
        window.Run();
        return page;
    }

    private void Begin()
    {
        foreach (SceneObject shown in _shown) if (shown != null) EngineObject.Destroy(shown);
        _shown.Clear();
        _frame = 0;
        if (_count == _blows.Length) return;
        Blow blow = _blows[_count];
        SceneObject hero = Show($"figures/{blow.Hero}_model")!;
        Animator animator = hero.GetComponent<Animator>()!;
        var single = AnimatorController.Parse($"layer \"Base Layer\"\n  Blow clip={blow.Clip.Name}", "blow.anim");
        foreach (AnimationClip clip in animator.Controller!.Clips) single.SetClip(clip);
        animator.Controller = single;
        animator.Play("Blow", 0, (blow.Hit - Lead) / (float)blow.Clip.Frames);
        SceneObject? victim = Show(Victim);
        if (victim == null) return;
        victim.Transform.Position = new Vector3(0, 0, 2.2f);
        victim.Transform.EulerAngles = new Vector3(0, 180, 0);
    }

    /// <summary>The effects of this frame.</summary>
    private void Play()
    {
        Blow blow = _blows[_count];
        foreach (Mark mark in blow.Clip.Marks)
        {
            if (mark.Frame != blow.Hit - Lead + _frame || !mark.Text.StartsWith(Effect, StringComparison.Ordinal)) continue;
            if (mark.Text.Contains(">=")) continue;     // only now and then
            Show(mark.Text[Effect.Length..].Split(':', '+')[0].Replace("{hero}", blow.Hero));
        }
    }

    private SceneObject? Show(string template)
    {
        SceneObject? found = Resources.Load<SceneObject>(template.Contains('/') ? template : EffectSheet.PathOf(template));
        if (found == null) return null;
        SceneObject copy = EngineObject.Copy(found);
        foreach (ITeamColorEffectHandler handler in copy.GetComponentsInChildren<ITeamColorEffectHandler>(includeInactive: true))
            handler.SetTeamColor(EGroupId.Blue);
        _shown.Add(copy);
        return copy;
    }

    private sealed record Blow(string Hero, Clip Clip)
    {
        public int Hit { get; } = Clip.Marks.Find(static mark => mark.Text.Split('=', '+')[0] == Attack).Frame;
    }
}
