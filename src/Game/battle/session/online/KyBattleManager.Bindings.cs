using static Vandrix.KyNetworkController;

namespace Vandrix;

// The relay's messages that an online battle listens to.
public sealed partial class KyBattleManager
{
    private void Bind()
    {
        MltPosCallback += OnMltPosCallback;
        MltActionCallback += OnMltActionCallback;
        MltDamageCallback += OnMltDamageCallback;
        PshGameReadyCallback += OnPshGameReadyCallback;
        PshGameTeamAppearanceCallback += OnPshGameTeamAppearanceCallback;
        PshGameCountdownCallback += OnPshGameCountdownCallback;
        PshGameStartCallback += OnPshGameStartCallback;
        PshSyncGameCallback += OnPshSyncGameCallback;
        PshGameEndCallback += OnPshGameEndCallback;
        ReqGameRuleCallback += OnReqGameRuleCallback;
        ResGameRuleCallback += OnResGameRuleCallback;
        MltCaptureLandCallback += OnMltCaptureLandCallback;
        MltDeadCallback += OnMltDeadCallback;
        MltSyncPlayerCallback += OnMltSyncPlayerCallback;
        MltPosSkillRangeObjectCallback += OnMltPosSkillRangeObjectCallback;
        MltSyncSkillObjectCallback += OnMltSyncSkillObjectCallback;
        MltCreateSkillObjectCallback += OnMltCreateSkillObjectCallback;
        MltSyncBattleScoreCallback += OnMltSyncBattleScoreCallback;
        MltSyncHeroCallback += OnMltSyncHeroCallback;
        MltSyncHeroBuffCallback += OnMltSyncHeroBuffCallback;
        ResAltPlayerCallback += OnResAltPlayerCallback;
        PshPlayerTimeOutCallback += OnPshPlayerTimeOut;
        PshTimeOutCallback += OnPshTimeOut;
        ReqPlayerReturnCallback += OnReqPlayerReturn;
        ResPlayerReturnCallback += OnResPlayerReturn;
        ResChangeHostCompleteCallback += OnResChangeHostCompleteCallback;
        PshChangeHostCallback += OnPshChangeHostCallback;
        PshGameLostCallback += OnPshGameLostCallback;
        PshRequestSyncHeroCallback += OnPshRequestSyncHeroCallback;
        PshRequestSyncGameCallback += OnPshRequestSyncGameCallback;
        ResReceivedGameEndCallback += OnResReceivedGameEndCallback;
        PshAllReceivedGameEndCallback += OnPshAllReceivedGameEndCallback;
        MltCheckArrivalTimeCallback += OnMltCheckArrivalTimeCallback;
        NtfReceiveArrivalTimeCallback += OnNtfReceiveArrivalTimeCallback;
        MltDamageListCallback += OnMltDamageListCallback;
        MltThrowAlchemyItemCallback += OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback += OnMltPlayThrowAnimationCallback;
        ReloginCallback += OnRelogin;
    }

    private void Unbind()
    {
        MltPosCallback -= OnMltPosCallback;
        MltActionCallback -= OnMltActionCallback;
        MltDamageCallback -= OnMltDamageCallback;
        PshGameReadyCallback -= OnPshGameReadyCallback;
        PshGameTeamAppearanceCallback -= OnPshGameTeamAppearanceCallback;
        PshGameCountdownCallback -= OnPshGameCountdownCallback;
        PshGameStartCallback -= OnPshGameStartCallback;
        PshSyncGameCallback -= OnPshSyncGameCallback;
        PshGameEndCallback -= OnPshGameEndCallback;
        ReqGameRuleCallback -= OnReqGameRuleCallback;
        ResGameRuleCallback -= OnResGameRuleCallback;
        MltCaptureLandCallback -= OnMltCaptureLandCallback;
        MltDeadCallback -= OnMltDeadCallback;
        MltSyncPlayerCallback -= OnMltSyncPlayerCallback;
        MltPosSkillRangeObjectCallback -= OnMltPosSkillRangeObjectCallback;
        MltSyncSkillObjectCallback -= OnMltSyncSkillObjectCallback;
        MltCreateSkillObjectCallback -= OnMltCreateSkillObjectCallback;
        MltSyncBattleScoreCallback -= OnMltSyncBattleScoreCallback;
        MltSyncHeroCallback -= OnMltSyncHeroCallback;
        MltSyncHeroBuffCallback -= OnMltSyncHeroBuffCallback;
        ResAltPlayerCallback -= OnResAltPlayerCallback;
        PshPlayerTimeOutCallback -= OnPshPlayerTimeOut;
        PshTimeOutCallback -= OnPshTimeOut;
        ReqPlayerReturnCallback -= OnReqPlayerReturn;
        ResPlayerReturnCallback -= OnResPlayerReturn;
        ResChangeHostCompleteCallback -= OnResChangeHostCompleteCallback;
        PshChangeHostCallback -= OnPshChangeHostCallback;
        PshGameLostCallback -= OnPshGameLostCallback;
        PshRequestSyncHeroCallback -= OnPshRequestSyncHeroCallback;
        PshRequestSyncGameCallback -= OnPshRequestSyncGameCallback;
        ResReceivedGameEndCallback -= OnResReceivedGameEndCallback;
        PshAllReceivedGameEndCallback -= OnPshAllReceivedGameEndCallback;
        MltCheckArrivalTimeCallback -= OnMltCheckArrivalTimeCallback;
        NtfReceiveArrivalTimeCallback -= OnNtfReceiveArrivalTimeCallback;
        MltDamageListCallback -= OnMltDamageListCallback;
        MltThrowAlchemyItemCallback -= OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback -= OnMltPlayThrowAnimationCallback;
        ReloginCallback -= OnRelogin;
    }
}
