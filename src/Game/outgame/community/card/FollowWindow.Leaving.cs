/*
 * Closes the card, and brings it back after a guild's screen or a report window has taken its
 * place. Before leaving, WayBack captures the context and delegate, and Redisplay later shows the
 * card with them, marked isRedisplay. CloseAndReturn runs the context's return step first for such
 * a card, while the ways out to other screens call base.Close to skip it.
 */
using Main.Common;
using Main.Community.UserGuild;
using Main.Util;
using message;
using Network.WebSocket;
using structure;

namespace Main.Windows;

// A card that makes room for a guild's screen or a report comes back afterwards.
public sealed partial class FollowWindow
{
    private bool m_isReturning;

    /// <summary>However the player closes the card.</summary>
    public override void Close() => CloseAndReturn();

    private void CloseAndReturn()
    {
        if (item is not { isRedisplay: true, onReturnAndCloseWindow: { } onReturn })
        {
            base.Close();
            return;
        }
        // Stops a second close from starting the return step twice. An error clears the flag, so
        // the player can try again.
        if (m_isReturning) return;
        m_isReturning = true;
        onReturn().Subscribe(_ => base.Close(), _ => m_isReturning = false).BindTo(this);
    }

    private void LeaveForGuild(Guild guild)
    {
        // The guild's screen waits until the other view has made way; if that fails, the card
        // simply stays open.
        if (item.onMoveToOtherView is { } onMove) onMove().Subscribe(_ => ShowGuildTop(guild), static _ => { }).BindTo(this);
        else ShowGuildTop(guild);
    }

    private void ShowGuildTop(Guild aGuild)
    {
        if (!GuildMenuManager.IsValid) return;
        GuildMenuManager.Instance.ShowTop(true, aGuild, WayBack());
        base.Close();
    }

    /// <summary>Opens the card again. Others may have been opened in between.</summary>
    private Action WayBack()
    {
        // Held in locals because item and SubmitDelegate belong to whichever player the window
        // shows by then.
        OpenContext context = item;
        Action<Profile>? submit = SubmitDelegate;
        return () => Redisplay(context, submit);
    }

    private void Redisplay(OpenContext context, Action<Profile>? submit)
    {
        // Read only on the return, so it can still be set while the card is away.
        if (context.dontRedisplayWhenReturn) return;
        context.isRedisplay = true;
        Manager.Show<FollowWindow, OpenContext, Profile>(context, submit!);
    }

    private void OnButtonBadReputation()
    {
        int userId = item.user2!.userId;
        // While blocking is on, a window asks for a reason and replaces the card, and the reason 0
        // sends nothing. Otherwise a dialog confirms a report without a reason, and the card stays
        // open.
        if (IsBlockingOn)
        {
            Manager.Show<ReportUser, int>(reason =>
            {
                if (reason != 0) Report(new ReqBadReputationTweetUser { userId = userId, reason = reason });
            }, WayBack());
            base.Close();
            return;
        }
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM),
            KyMasterDataText.GetText(TEXT_ID_MAIN.TX_TIMELINE_BAD_REPTATION_CONFIRM),
            () =>
            {
                HomeUtilBase.PlaySeStatic(SoundSeMain.SE_UI_OK00);
                Report(new ReqBadReputationTweetUser { userId = userId });
            },
            null,
            null);
    }

    private static void Report(ReqBadReputationTweetUser report) => ObservableSocket.Request(report).HoldTaps().Subscribe(
        static _ => MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_TIMELINE_BAD_REPTATION_SUCCESS), static _ => { });
}
