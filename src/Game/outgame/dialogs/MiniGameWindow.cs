using Main.Common;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Windows;

/// <summary>The frame around the console with the little games, when it is opened from the menus.</summary>
public sealed class MiniGameWindow : BaseWindow<MiniGameWindow.Setting>
{
    /// <param name="FromBanner">a notice or a banner led here</param>
    /// <param name="Title">none: that of all games</param>
    public readonly record struct Setting(KyMiniGameManager.LaunchSetting LaunchSetting, bool FromBanner, string? Title);

    public TextLabel txtHeader = null!, txtKeys = null!;
    private (InputDevice, PadModel)? m_named;

    protected override void StartStep()
    {
        base.StartStep();
        WindowsManager.Instance.Add(this);
        SceneObject.SetActive(false);
        OnOpen.Add(ShowConsole);
        OnClose.Add(HideConsole);
    }

    protected override void BeforeOpen(Setting item)
    {
        txtHeader.Text = string.IsNullOrEmpty(item.Title) ? KyMasterDataText.GetText(TX_MAIN_MINIGAME_WINDOW_HEADER) : item.Title;
        NameKeys();
    }

    protected override void FrameStep()
    {
        if (m_named != (Input.Device, Bindings.Pad)) NameKeys();
    }

    /// <summary>A mouse cannot press two buttons at once.</summary>
    private void NameKeys()
    {
        m_named = (Input.Device, Bindings.Pad);
        txtKeys.Text = string.Format(
            KyMasterDataText.GetText(TX_MINIGAME_WINDOW_LINE),
            Bindings.NameOf(Command.ConsoleSelect),
            Bindings.NameOf(Command.ConsoleStart));
    }

    private void ShowConsole()
    {
        if (!KyMiniGameManager.IsValid) return;
        KyMiniGameManager.Instance.Setting = item.LaunchSetting;
        KyMiniGameManager.Instance.SetVisible(FadeType.FOWARD_IN, item.FromBanner);
    }

    private static void HideConsole()
    {
        if (KyMiniGameManager.IsValid) KyMiniGameManager.Instance.SetVisible(FadeType.FOWARD_OUT, fromBanner: false);
    }
}
