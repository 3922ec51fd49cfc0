namespace Engine;

public enum Reachability { None, Carrier, LocalArea }

/// <summary>The program and the machine it runs on.</summary>
public static class Application
{
    private static bool? s_pause, s_focus;

    public static string Version { get; set; } = "0.1.0";

    /// <summary>For what the player owns: save, account, settings.</summary>
    public static string DataFolder { get; set; } = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "vandrix");

    /// <summary>For what can be fetched or made again.</summary>
    public static string TemporaryFolder => Path.Combine(DataFolder, "cache");

    /// <summary>
    /// A desktop always has one: loopback, where the local servers are. Whether a server elsewhere answers is its connection's business.
    /// </summary>
    public static Reachability Network { get; set; } = Reachability.LocalArea;

    /// <summary>The window plays a phone: content, login and back key go by it, whatever the machine is.</summary>
    public static RuntimePlatform Platform { get; set; } = RuntimePlatform.Android;

    public static string DeviceModel { get; set; } = "Desktop";

    /// <summary>The picture's size in pixels.</summary>
    public static (int Width, int Height) Screen { get; private set; } = (540, 960);

    /// <summary>The window, or what stands for it.</summary>
    public static IMachine Machine { get; set; } = new NoMachine();

    /// <summary>That of the machine; English for one that the game does not know.</summary>
    public static SystemLanguage SystemLanguage => Machine.Language.Split('-') switch
    {
        ["ja", ..] => SystemLanguage.Japanese,
        ["ko", ..] => SystemLanguage.Korean,
        ["zh", .., "TW" or "HK" or "MO"] or ["zh", "Hant", ..] => SystemLanguage.ChineseTraditional,
        ["zh", ..] => SystemLanguage.ChineseSimplified,
        _ => SystemLanguage.English,
    };

    /// <summary>How much a picture may cost: 0 little, 1 the usual, 2 all there is. Finer steps are up to the effects' own flags.</summary>
    public static int QualityPreset
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 2);
            Pictures.Quality = Quality.OfLevel(1 + field * 2);
        }
    } = 1;

    public static bool HasFocus { get; private set; } = true;
    public static bool IsQuitting { get; private set; }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The machine goes to sleep, or has woken up. Losing the window's focus is no pause.</summary>
    /// <param name="sleptSeconds">with the end of a pause: how long it was, if no frames have counted that</param>
    public static void SetPaused(bool isPaused, double sleptSeconds = 0)
    {
        s_pause = isPaused;
        Time.CountSleep(sleptSeconds);
    }

    public static void SetFocus(bool hasFocus) => s_focus = hasFocus;
    public static void SetScreen(int width, int height) => Screen = (Math.Max(1, width), Math.Max(1, height));

    /// <summary>The last call into the components before their objects go.</summary>
    public static void TellQuit() => Tell(static c => c.QuitStep());

    internal static void Reset()
    {
        IsQuitting = false;
        HasFocus = true;
        s_pause = null;
        s_focus = null;
    }

    internal static void TellChanges()
    {
        if (s_pause is not null) TellPause(s_pause.Value);
        if (s_focus is not null) TellFocus(s_focus.Value);
    }

    // Apart from the frame's own method, where the captured value would cost garbage in every frame.
    private static void TellPause(bool isPaused)
    {
        s_pause = null;
        Tell(c => c.PauseStep(isPaused));
        if (isPaused) Ui.EventSystem.CancelAll();
    }

    private static void TellFocus(bool hasFocus)
    {
        s_focus = null;
        HasFocus = hasFocus;
        Tell(c => c.FocusStep(hasFocus));
    }

    private static void Tell(Action<Component> call)
    {
        var all = new List<Component>();
        SceneObject.FindAll(all);
        foreach (Component c in all)
        {
            if (!c.IsRunning) continue;
            try { call(c); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
    }
}
