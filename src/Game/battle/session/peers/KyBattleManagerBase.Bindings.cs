/*
 * Connects the battle's network callbacks to this manager's handlers and disconnects them again.
 * The callbacks are static members of KyNetworkController and outlive a single battle, so
 * ListenToBattle and StopListeningToBattle have to be called in pairs and must name the same
 * handlers. A callback added to one list belongs in the other as well.
 */
using static Vandrix.KyNetworkController;

namespace Vandrix;

/// <summary>The relay's messages that show the battle: players and watchers alike listen to them.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// A second call without a stop in between would register the handlers twice, and one damage
    /// message would then be handled two times.
    /// </summary>
    protected void ListenToBattle()
    {
        MltPosCallback += OnMltPosCallback;
        // This handler drops what comes before loading is completed, so listening may begin
        // earlier.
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
        // Heroes and their buffs arrive as separate messages, normally sent about 0.1 s apart, so
        // neither handler can rely on the other having just run.
        MltSyncHeroCallback += OnMltSyncHeroCallback;
        MltSyncHeroBuffCallback += OnMltSyncHeroBuffCallback;
        MltDamageListCallback += OnMltDamageListCallback;
        MltThrowAlchemyItemCallback += OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback += OnMltPlayThrowAnimationCallback;
    }

    /// <summary>
    /// A handler left registered would keep the manager reachable and go on being called after its
    /// battle. Removing one that was not added does nothing, so a call without a preceding
    /// ListenToBattle is harmless.
    /// </summary>
    protected void StopListeningToBattle()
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
        MltDamageListCallback -= OnMltDamageListCallback;
        MltThrowAlchemyItemCallback -= OnMltThrowAlchemyItemCallback;
        MltPlayThrowAnimationCallback -= OnMltPlayThrowAnimationCallback;
    }
}
