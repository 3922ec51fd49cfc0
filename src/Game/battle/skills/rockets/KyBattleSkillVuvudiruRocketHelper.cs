/*
 * Takes the skill from choosing a victim to the final blow. Target, on the owner's client, picks a
 * hero and sends the id; on other clients it only notes who is in range, and whichever comes
 * later, that note or the id, sets off the stun through ExecuteHeroSkill. SetSkillSuccess then
 * fills m_hitTargetList, which SetVuvudiruRocket hands to the crate and which ChangeTargetHSCamera
 * and Kill walk. SetUp must precede all of this, as it supplies the owner and the skill values and
 * clears what the last use left.
 */
using battle;

namespace Vandrix;

/// <summary>Leads the hero skill that catches the nearest enemy in sight, has it crated, and knocks it out.</summary>
/// <remarks>The owner's client chooses; the stun counts on the client of the one who is caught, if it sees itself in range too.</remarks>
public sealed class KyBattleSkillVuvudiruRocketHelper : Component
{
    public enum TargetType { None, Hero, Stage }

    /// <summary>
    /// Differs from the 0 of SyncTargetId, so "nobody was found" can be told from "nothing has
    /// arrived yet".
    /// </summary>
    private const int NoTarget = -1;
    private const float MarkFollowRate = 8;

    /// <summary>
    /// Heroes on whom the stun took hold, each once. Being chosen is not enough to get in.
    /// </summary>
    private readonly List<KyBattleHeroControl> m_hitTargetList = [];
    /// <summary>
    /// What this client itself found in range when Target ran; filled only where the owner is not
    /// the local player.
    /// </summary>
    private readonly List<KyBattleObject> m_localHitObjects = [];
    private KyBattleSkillVuvudiruRocket? m_vuvudiruRocket;
    private KyBattleFxMoveToTarget? m_fxCaptureTarget;
    private KyBattleHeroControl m_owner = null!;
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private List<float>? m_vuvudiruStanParamBuffer, m_killParamBuffer;
    private float m_killPower;
    private bool m_localTargetEnd;
    private Vector3 m_hitPosition;
    private Quaternion m_hitRotation;

    public KyBattleHero? CaptureTarget { get; private set; }

    /// <summary>The user whom the owner's client has chosen; 0 until it has told.</summary>
    public int SyncTargetId { get; private set; }

    private KyMasterDataCardSkillRecord Record => m_skillParamGrowth.SkillParamLink!;

    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth, float vuvudiruStanTime, float killDamageRate)
    {
        m_owner = owner;
        m_skillParamGrowth = skillParamGrowth;
        CaptureTarget = null;
        m_vuvudiruRocket = null;
        m_fxCaptureTarget = null;
        m_hitTargetList.Clear();
        m_localHitObjects.Clear();
        m_localTargetEnd = false;
        SyncTargetId = 0;
        (m_hitPosition, m_hitRotation) = (Vector3.Zero, Quaternion.Identity);

        // The attack values are built on the first call only and later calls leave here, so
        // whatever must be reset for each use belongs above this line.
        if (m_killParamBuffer is not null) return;
        // A rate of 1.5 with a total attack of 2000 gives 3000. The figure goes into the kill
        // buffer and is also kept, because Kill sets it on the blow as well.
        m_killPower = killDamageRate * owner.HeroReal.TotalAttack;
        m_vuvudiruStanParamBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_VUVUDIRU_STUN, Record.id, vuvudiruStanTime);
        m_killParamBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_LARGE_DAMAGE_NODEFENCE, Record.id, m_killPower, 1);
    }

    public void SendCustom(string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        string? command = aStringParams.FirstOrDefault();
        // The two target commands stay here and all others go on to the crate. "kill" is handled
        // twice, in this order: the crate first pins and shows its heroes, then Kill releases and
        // strikes them. Without a crate the blow still falls.
        if (command == "target") Target();
        else if (command == "targetCamera") ChangeTargetHSCamera();
        else if (m_vuvudiruRocket != null) m_vuvudiruRocket.SendCustom(aStringParams, aIntParams, aFloatParams);
        if (command == "kill") Kill();
    }

    public void SyncHeroSkillTarget(int targetId, int targetType)
    {
        SyncTargetId = targetId;
        // Acts only if Target has already run here; otherwise the id waits for it. If id 7 comes
        // first, it is merely stored, and Target later finds it and carries on. The test on
        // CaptureTarget keeps a repeated message from stunning again.
        if (m_localTargetEnd && CaptureTarget == null && WhetherItHitCheck()) ExecuteHeroSkill(targetId);
    }

    /// <summary>The stun has taken hold. Should that be known too late for the crate, the stun's end does the rest.</summary>
    public void SetSkillSuccess(bool success, KyBattleHeroControl targetControl, Vector3 hitPosition)
    {
        // A stun reported after the owner's special attack has ended is dropped, as is a second
        // report for the same hero, which would otherwise double the effects and the final blow.
        if (!success || m_owner == null || !m_owner.Hero.IsSpecialAttaking() || m_hitTargetList.Contains(targetControl)) return;
        m_hitTargetList.Add(targetControl);
        m_hitPosition = hitPosition;
        m_owner.Hero.trg_sp_skill_success();

        Transform? spine = targetControl.Hero.HeroAnimation.FindTransform("Character1_Spine");
        SceneObject? mark = SkillFx.At(hitPosition, Quaternion.Identity, "fx_dn00_special_hit");
        mark.DressFor(m_owner);
        // Without a spine bone the mark stays where the hit was instead of following the hero.
        if (mark != null && spine != null)
        {
            var attach = mark.GetOrAddComponent<KyAttachPosition2>();
            attach.AttachTransform = targetControl.Transform;
            attach.FollowParam = new FollowParam { followTransform = spine, followInter = MarkFollowRate, flag = FollowFlag.All };
        }
        var twine = SkillFx.At(Vector3.Zero, Quaternion.Identity, "fx_dn00_special_04").Part<KyBattleFxChain>();
        if (twine != null) twine.SetPositions(m_owner.Hero.HeroAnimation.FindTransform("Character1_RightHand"), spine);
    }

    public void SetVuvudiruRocket(KyBattleSkillVuvudiruRocket? vuvudiruRocket)
    {
        m_vuvudiruRocket = vuvudiruRocket;
        // The crate wraps the heroes known at this moment. One stunned later is not carried, yet
        // Kill still strikes it, since it walks this class's own list.
        if (vuvudiruRocket != null) vuvudiruRocket.SetUp(m_owner, m_skillParamGrowth, m_hitTargetList);
    }

    public void SetHeroCaptureTarget(KyBattleFxMoveToTarget? heroCaptureTarget)
    {
        m_fxCaptureTarget = heroCaptureTarget;
        // The effect may come before or after the target is known. This line serves the second
        // case, ExecuteHeroSkill the first.
        if (heroCaptureTarget != null && CaptureTarget != null) heroCaptureTarget.SetTarget(CaptureTarget);
    }

    public void Target()
    {
        if (!m_owner.IsLocalPlayer)
        {
            // A client that does not own the skill makes no choice. It records its own view of the
            // range and goes on only if the chosen id is already here.
            m_localHitObjects.AddRange(GetTarget());
            m_localTargetEnd = true;
            if (SyncTargetId != 0 && WhetherItHitCheck()) ExecuteHeroSkill(SyncTargetId);
            return;
        }
        (int targetId, TargetType kind) = Choose();
        ExecuteHeroSkill(targetId);
        // Sent even when nobody was found, with -1 as the id and the kind telling whether the
        // stage was in the way.
        KyNetworkController.SendActionSyncVuvudiruHSTarget(m_owner.UserId, targetId, (int)kind);
    }

    public void Kill()
    {
        // The crate lets go first, so gravity and step height are back to normal before the blow
        // lands.
        if (m_vuvudiruRocket != null) m_vuvudiruRocket.EndSkill();
        m_owner.SetEffectTarget(null);
        foreach (KyBattleHeroControl caught in m_hitTargetList)
        {
            if (caught == null) continue;
            var blow = new AttackParam { owner = m_owner.Hero, sender = m_owner.Hero, attr = ATK_ATTR.SPECIAL, param = m_killParamBuffer };
            // Unlike the stun, the blow carries flags to ignore counters and muteki.
            blow.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
            blow.hit_pos = caught.Hero.GetHitPosition();
            blow.SetAndClampPower(m_killPower);
            KyBattleController.NotifyAttack(m_owner, caught.Hero, ref blow, null);
            // The position is where the latest stun struck, the rotation the one the target had
            // when ExecuteHeroSkill ran.
            caught.Hero.SetOverrideRebirthPosition(m_hitPosition, m_hitRotation);
            caught.VuvudiruHSHitOwner = null;
        }
    }

    public void ChangeTargetHSCamera()
    {
        foreach (KyBattleHeroControl caught in m_hitTargetList)
        {
            if (caught == null) continue;
            // Set here for the length of the scene and taken back in Kill.
            caught.VuvudiruHSHitOwner = m_owner;
            caught.VuvudiruHSHitOwnerPoint = m_owner.Transform.Position;
            KyBattleController.StartVuvudiruHSHitCamera(m_owner, caught);
        }
    }

    private static Vector3 ChestOf(KyBattleObject body) => body.Transform.Position + Vector3.UnitY * (body.Height / 2);

    private IEnumerable<KyBattleObject> GetTarget() =>
        m_owner.Search.GetSkillAttackRangeObject(m_skillParamGrowth, m_owner.Transform.Forward, Record.target).Where(IsCandidate);

    private bool IsCandidate(KyBattleObject found)
    {
        // Heroes in the middle of a teleport or warp are left out along with invisible objects,
        // whatever kind of target the record asks for.
        if (found.IsInvisible() || (found is KyBattleHero hero && IsBetweenPlaces(hero))) return false;
        return (MASTER_CARD_ID)Record.target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY or MASTER_CARD_ID.TARGET_ENEMYONE => found.GroupId != m_owner.Hero.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND or MASTER_CARD_ID.TARGET_FRIENDONE => found.GroupId == m_owner.Hero.GroupId,
            MASTER_CARD_ID.TARGET_EXCEPT_SELF => found is KyBattleHero && found != m_owner.Hero,
            _ => true,
        };
    }

    private static bool IsBetweenPlaces(KyBattleHero hero) => hero.IsTeleporting()
        || (KyBattleController.GetPlayerHero(hero.Id) is var control && control != null && control.IsHeroInWarpProcess());

    /// <summary>The nearest hero in sight; of equally near ones the last.</summary>
    private (int Id, TargetType Kind) Choose()
    {
        (int id, TargetType kind) = (NoTarget, TargetType.None);
        // Starts at the largest value so that the first hero always passes the distance test.
        float shortest = float.MaxValue;
        foreach (KyBattleHero hero in GetTarget().OfType<KyBattleHero>())
        {
            // Squares are enough for comparing: 3 and 5 units away become 9 and 25, in the same
            // order.
            float distance = Vector3.DistanceSquared(hero.Transform.Position, m_owner.Transform.Position);
            if (distance > shortest) continue;
            // A hero behind the stage does not shorten the distance to beat. With one hidden at 9
            // and another in view at 25, the hidden one only sets the kind to Stage and the
            // farther one is still chosen, in whichever order they come.
            if (!HitsStage(ChestOf(hero) - ChestOf(m_owner.Hero))) (id, kind, shortest) = (hero.Id, TargetType.Hero, distance);
            else if (kind == TargetType.None) kind = TargetType.Stage;
        }
        // With no hero to judge by, a ray straight ahead over the skill's range decides between
        // Stage and None.
        if (kind == TargetType.None && HitsStage(m_owner.Transform.Forward * m_skillParamGrowth.AreaRange)) kind = TargetType.Stage;
        return (id, kind);
    }

    /// <summary>
    /// Casts from the owner's chest along the given way and no farther than its length, so a wall
    /// behind the target does not count. Triggers are ignored.
    /// </summary>
    private bool HitsStage(Vector3 way) => Physics.RayCast(
        ChestOf(m_owner.Hero), way.Normalized(), out _, way.Length(), LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore);

    /// <summary>
    /// True only on the client whose own player was chosen, and only if that player was also in
    /// range as seen there.
    /// </summary>
    private bool WhetherItHitCheck()
    {
        KyBattleHeroControl? chosen = KyBattleController.GetPlayerHero(SyncTargetId);
        return chosen != null && chosen.IsLocalPlayer && m_localHitObjects.Contains(chosen.Hero);
    }

    private void ExecuteHeroSkill(int targetId)
    {
        KyBattleHeroControl? chosen = KyBattleController.GetPlayerHero(targetId);
        if (chosen == null) return;
        KyBattleHero target = CaptureTarget = chosen.Hero;
        // Taken before the stun is sent, so it is the way the target faced when caught; Kill uses
        // it later.
        m_hitRotation = target.Transform.Rotation;
        if (m_fxCaptureTarget != null) m_fxCaptureTarget.SetTarget(target);

        KyBattleHero own = m_owner.Hero;
        var stun = new AttackParam { owner = own, sender = own, attr = ATK_ATTR.SPECIAL, param = m_vuvudiruStanParamBuffer };
        stun.from_pos = own.Transform.Position;
        stun.to_pos = stun.hit_pos = target.Transform.Position;
        KyBattleController.NotifyAttack(m_owner, target, ref stun, null);
        // Kill sets this back to null.
        m_owner.SetEffectTarget(target);
    }
}
