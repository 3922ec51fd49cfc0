/*
 * Links the account as a chain of coroutines. Mapping asks the player, sends the request through
 * KyOrvManager and branches on the result: success goes to Succeed, an account that another member
 * has goes to Choose, and the rest ends at once. Choose can start Mapping again, so the same
 * context and callback are handed on from round to round. End reports the result, but going on
 * with the other member's data leads to the home scene without it.
 */
using System.Collections;
using System.Reactive.Linq;
using Main.CacheData;
using message;
using Network.WebSocket;

namespace Vandrix;

// The linking itself: it begins anew when the player cannot decide, and a second time when another member's link is to be replaced.
public partial class KyIdpMappingController
{
    /// <param name="isOverride">asks nothing, and takes the Google account from the member who has it</param>
    private void Map(EIdpMappingContext context, Action<EOrvMappingResult, int> callback, bool isOverride) =>
        m_crtnMapping = StartRoutine(Mapping(context, callback, isOverride));

    private IEnumerator Mapping(EIdpMappingContext context, Action<EOrvMappingResult, int> callback, bool isOverride)
    {
        // An override has been decided in Choose already, so the first question is skipped.
        if (!isOverride)
        {
            // Null means that the player has not answered yet; false ends the linking with
            // CANCELED and code 0.
            bool? answer = null;
            KyIdpMappingGuiConfirmDialog.OpenIdpMappingConfirm(isConfirmed => answer = isConfirmed);
            while (answer is null) yield return null;
            if (answer is false)
            {
                End(callback, EOrvMappingResult.CANCELED, 0);
                yield break;
            }
        }
        SetBlocking(true);
        (EOrvMappingResult Result, int Code, long Owner)? asked = null;
        // The loop waits for the dialog to be closed as well as for the answer, so the next step
        // does not start on the answer alone.
        KyOrvManager.RequestMappingToAccount(isOverride, (result, code, owner) => asked = (result, code, owner));
        while (asked is null || !KyIdpMappingGuiConfirmDialog.IsClose()) yield return null;
        SetBlocking(false);
        switch (asked.Value)
        {
            case (EOrvMappingResult.SUCCESS, _, _): Succeed(context, callback); break;
            case (EOrvMappingResult.ALREADY_MAPPED, _, var owner):
                m_crtnMapping = StartRoutine(Choose(context, callback, owner));
                break;
            // An ERROR with code 0 also comes here, when the SDK has no core or the session could
            // not be renewed.
            case (var result, var code, _): End(callback, result, code); break;
        }
    }

    /// <summary>The account is linked, whether or not the game server hears of it.</summary>
    private void Succeed(EIdpMappingContext context, Action<EOrvMappingResult, int> callback) =>
        KyOrvManager.ChangeOrvLoginTypeIdp(context, aIsRevert: false).Subscribe(
            _ => KyIdpMappingGuiConfirmDialog.OpenIdpMappingSuccess(() => End(callback, EOrvMappingResult.SUCCESS, 0)),
            error => End(callback, EOrvMappingResult.ERROR, error is ResultException refusal ? (int)refusal.Result() : 0));

    /// <summary>Another member has the Google account. Whoever has just taken an account over keeps that one.</summary>
    private IEnumerator Choose(EIdpMappingContext context, Action<EOrvMappingResult, int> callback, long owner)
    {
        EOrvMappingAlreadyAction? action = null;
        // No question after a takeover: the second round runs with isOverride true and takes the
        // Google account at once.
        if (context == EIdpMappingContext.FirstLoginTakeover) action = EOrvMappingAlreadyAction.OVERRIDE;
        else AskWhichAccount(owner, chosen => action = chosen);
        while (action is null || !KyIdpMappingGuiConfirmDialog.IsClose()) yield return null;
        switch (action)
        {
            // Cancelling here does not end the linking but returns to the first question; only a
            // no there reports CANCELED.
            case EOrvMappingAlreadyAction.CANCEL: Map(context, callback, isOverride: false); break;
            case EOrvMappingAlreadyAction.OVERRIDE: Map(context, callback, isOverride: true); break;
            case EOrvMappingAlreadyAction.REVERT:
                // With aIsRevert true the game server is not told, even from the settings: Google
                // is saved as the login type and the scene changes.
                KyOrvManager.ChangeOrvLoginTypeIdp(context, aIsRevert: true).Subscribe(_ => ChangeToHome()).BindTo(this);
                break;
            default: m_state = EState.AlreadyMapped; break;
        }
    }

    private void AskWhichAccount(long owner, Action<EOrvMappingAlreadyAction> choose)
    {
        SetBlocking(true);
        // The texts are loaded first because CardOfThisDevice may need the one for an unregistered
        // player.
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)
            .SelectMany(_ => ObservableSocket.Request(new ReqGetSimpleUserFromSno { sno = $"{owner}" }))
            .Subscribe(
                linked =>
                {
                    SetBlocking(false);
                    // If the game server knows no such user, there is no other data to choose, so
                    // the link is taken over without asking.
                    if (linked.isExist) KyIdpMappingGuiConfirmDialog.OpenIdpMappingAlready(CardOfThisDevice(), CardOf(linked), choose);
                    else choose(EOrvMappingAlreadyAction.OVERRIDE);
                },
                _ =>
                {
                    // A failed load or request counts as CANCEL, which brings the player back to
                    // the first question.
                    KyIdpMappingGuiConfirmDialog.Close();
                    SetBlocking(false);
                    choose(EOrvMappingAlreadyAction.CANCEL);
                })
            .BindTo(this);
    }

    /// <summary>
    /// Without user data the card shows the unregistered text and rank F.
    /// </summary>
    private static KyIdpMappingLinkInfo CardOfThisDevice() => ObservableUserData.User is { } user
        ? new() { Name = user.name, Rank = (common.BattleRank)user.battleRank }
        : new() { Name = KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_SAVE_LINK_UNREGISTERED), Rank = common.BattleRank.BATTLE_RANK_F };

    private static KyIdpMappingLinkInfo CardOf(ResGetSimpleUserFromSno linked) => new()
    {
        Name = linked.userName,
        Rank = (common.BattleRank)linked.battleRank,
        LastLoginDate = ServerDateTime.FromUnixTime(linked.lastLogin),
    };

    private void End(Action<EOrvMappingResult, int> callback, EOrvMappingResult result, int code)
    {
        // The state is set before the callback, so whatever the callback starts is not overwritten
        // with Complete afterwards.
        m_state = EState.Complete;
        callback(result, code);
    }
}
