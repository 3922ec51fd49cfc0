/*
 * Shows download progress in a dialog, with the mini game beside it. Show asks for the dialog and
 * receives it through a subscription; SetProgress then moves its bar, and Close takes both away.
 * The end is remembered and not reset, so a dialog that arrives after Close is closed at once, and
 * an instance serves one download.
 */
using Main.Common;

namespace Vandrix;

/// <summary>Tells the player how far a download of content is, with a game to pass the time.</summary>
internal sealed class AssetDownloadDialog
{
    private CommonDialog? m_dialog;
    private CommonDialogProgressBar? m_bar;
    private float m_fraction;
    private bool m_isOver;

    public void Show()
    {
        if (!CommonDialogManager.IsValid) return;
        CommonDialogManager.Instance.ShowDownloadDialog("ASSETBUNDLE_DOWNLOADING", dialog =>
        {
            dialog.TitleText = SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_IN_CONNECTION);
            dialog.BodyText = SystemTextMaster.GetText(SystemTextMaster.SystemTextId.TX_DOWNLOADING);
            m_bar = dialog.AddProgressBar();
            m_bar.SetSeperatorText("");
            m_bar.SetMaxValue("%");
            m_bar.SetTargetValue(0, "0");
        }).Subscribe(dialog =>
        {
            m_dialog = dialog;
            if (m_isOver) Close();
            else ShowConsole(FadeType.FOWARD_IN);
        });
    }

    /// <summary>The bar never goes back, also when the download begins anew.</summary>
    public void SetProgress(long downloaded, long total)
    {
        float fraction = Math.Clamp((float)downloaded / total, 0, 1);
        // Without a bar the fraction is not stored, so the first report after the bar appears
        // still counts.
        if (m_bar == null || fraction <= m_fraction) return;
        m_fraction = fraction;
        // The cast cuts off decimals: 2 of 3 bytes show "66".
        m_bar!.SetTargetValue(fraction, ((int)(fraction * 100)).ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    public void Close()
    {
        m_isOver = true;
        if (m_dialog == null) return;
        ShowConsole(FadeType.FOWARD_OUT);
        m_dialog!.CloseAsObservable().Subscribe();
        // Forgetting the dialog makes a second Close do nothing more.
        m_dialog = null;
    }

    private static void ShowConsole(FadeType fade)
    {
        // The game is optional; without its manager the dialog stands alone.
        if (!KyMiniGameManager.IsValid) return;
        if (fade == FadeType.FOWARD_IN) KyMiniGameManager.Instance.Setting = KyMiniGameManager.LaunchSetting.ArenaDefault;
        KyMiniGameManager.Instance.SetVisible(fade, false);
    }
}
