namespace Main.Common;

/// <summary>The sounds with which the window or dialog on its object comes and goes.</summary>
public sealed class WindowSounds : Component
{
    /// <summary>Names of sounds; empty for none.</summary>
    public string Open = "se_ui_window_open00", Close = "se_ui_window_close00";

    protected override void CreationStep()
    {
        if (GetComponent<IHasWays>() is not { } window) return;
        window.WayIn.Add(() => Play(Open));
        window.WayOut.Add(() => Play(Close));
    }

    private static void Play(string sound)
    {
        if (sound.Length > 0) KyAudioManager.PlaySe(sound, 0, 0, false, false);
    }
}
