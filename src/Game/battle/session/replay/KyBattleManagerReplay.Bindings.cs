using static Vandrix.KyNetworkController;

namespace Vandrix;

/// <summary>The relay's messages that a watched battle listens to.</summary>
public partial class KyBattleManagerReplay
{
    /// <summary>A spectator asks the host for the rule and the state, and must know who that is by now.</summary>
    private static void FollowHost(battle.PshChangeHost notice) => ChangeHostUser(notice.hostId);

    private void Bind()
    {
        MltPosCallback += OnMltPosCallback;
        MltActionCallback += OnMltActionCallback;
        MltDamageCallback += OnMltDamageCallback;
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
        ResCheckRoomAliveCallback += OnResCheckRoomAliveCallback;
        MltDamageListCallback += OnMltDamageListCallback;
        MltThrowAlchemyItemCallback += OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback += OnMltPlayThrowAnimationCallback;
        PshChangeHostCallback += FollowHost;
    }

    private void Unbind()
    {
        MltPosCallback -= OnMltPosCallback;
        MltActionCallback -= OnMltActionCallback;
        MltDamageCallback -= OnMltDamageCallback;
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
        ResCheckRoomAliveCallback -= OnResCheckRoomAliveCallback;
        MltDamageListCallback -= OnMltDamageListCallback;
        MltThrowAlchemyItemCallback -= OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback -= OnMltPlayThrowAnimationCallback;
        PshChangeHostCallback -= FollowHost;
    }
}
