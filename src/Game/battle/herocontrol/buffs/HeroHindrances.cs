using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>What debuffs keep the hero from doing, on every client.</summary>
public sealed class HeroHindrances(KyBattleHeroControl control) : HeroTopic(control)
{
    private const string LiftEffect = "flyDead1", HaloEffect = "flyDead2";

    private bool m_isForcedIdle, m_isInvalidMove, m_isCarriedOff, m_wasCarriedOff;

    /// <summary>The hero stands still, whatever it has been told.</summary>
    public bool IsForcedIdle => m_isForcedIdle;

    /// <summary>Nothing moves the hero, not even its weight.</summary>
    public bool IsPinnedDown => m_isInvalidMove;

    /// <summary>Somebody holds the hero, and takes it along.</summary>
    public bool IsCarriedOff => m_isCarriedOff;

    /// <summary>Somebody has taken the hero along, and it is not back yet.</summary>
    public bool WasCarriedOff => m_wasCarriedOff;

    /// <summary>Whoever has taken it along lets it go alive.</summary>
    public void Return() => m_wasCarriedOff = false;

    public void Start(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_BALLOON_FLY_DEAD:
                StartFloating();
                break;
            case SKILL_DISABLE_ATTACK:
                Control.Hold.SetInvalid(true);
                Control.Marks.SetHideTargetUIFlag(KyBattleHeroControl.HideTargetUIFlag.DisableAttack);
                break;
            case SKILL_INCAPACITATED_DEBUF:
                Control.SpecialSkill.StopTimer();
                break;
        }
    }

    /// <summary>Before the entries of a frame.</summary>
    public void Clear()
    {
        m_isForcedIdle = m_isInvalidMove = m_isCarriedOff = false;
        m_wasCarriedOff &= !Hero.IsRespawning();
        Control.Agent.SetAvailable(true);
    }

    public void Apply(KyBattleObjectBuffDebuff entry)
    {
        switch (entry.Effect)
        {
            case SKILL_VUVUDIRU_STUN:
                m_isForcedIdle = m_isCarriedOff = m_wasCarriedOff = true;
                if (Player.m_heroFaceTextureController != null) Player.m_heroFaceTextureController.EmitDamage(0);
                break;
            case SKILL_MOVE_INVALID_DEBUFF:
                Control.Pushes.Stop();
                Control.Belts.Cancel();
                Control.Stick.Release();
                m_isInvalidMove = true;
                break;
            case SKILL_BALLOON_FLY_DEAD:
                if (!Hero.IsStanDebuff) m_isForcedIdle = true;
                if (Transform.Position.Y > entry.Param2) Control.Buffs.SendStoredAttack(entry, Hero.MaxHp);
                break;
            case SKILL_FALL_DEATH_DEBUFF:
                Hero.m_MutekiTimer = entry.LastTime;
                Control.Hold.SetInvalid(true);
                if (!Hero.IsFreezeTimeBuff) m_isForcedIdle = true;
                KyBattleController.LeaveEnteredBattleObjectArea(Control);
                SetFallsThroughFloor(true);
                break;
            case SKILL_INCAPACITATED_DEBUF:
                Control.Stick.Release();
                Control.Agent.SetAvailable(false);
                break;
        }
    }

    /// <summary>Gives back what the entry has taken, unless another one of its kind is still there.</summary>
    public void End(KyBattleObjectBuffDebuff entry)
    {
        if (Hero.HasBuffDebuffByEffectId(entry.EffectId)) return;
        switch (entry.Effect)
        {
            case SKILL_BALLOON_FLY_DEAD:
                Hero.IsOverrideGravity = false;
                Effect.RemoveTrackableEffect(LiftEffect);
                Effect.RemoveTrackableEffect(HaloEffect);
                break;
            case SKILL_FALL_DEATH_DEBUFF:
                SetFallsThroughFloor(false);
                Control.Hold.SetInvalid(Hero.HasBuffDebuffByEffectId(SKILL_DISABLE_ATTACK));
                Hero.m_MutekiTimer = 0;
                break;
            case SKILL_DISABLE_ATTACK:
                if (KyBattleController.IsManualPlayer(Control)) KyBattleController.EnableDashInput();
                Control.Marks.ResetHideTargetUIFlag(KyBattleHeroControl.HideTargetUIFlag.DisableAttack);
                Control.Hold.SetInvalid(Hero.HasBuffDebuffByEffectId(SKILL_FALL_DEATH_DEBUFF));
                break;
        }
    }

    private void StartFloating()
    {
        Hero.IsOverrideGravity = true;
        Hero.OverrodeGravity = Vector3.Zero;
        Effect.TrackInWorld(LiftEffect, "fx_skill_heaven_cylinder", Quaternion.Identity, FollowFlag.XZ);
        Effect.TrackOnBone(HaloEffect, "fx_skill_heaven_ring", "Character1_Head", Rule.HaloTurn);
    }

    private void SetFallsThroughFloor(bool falls)
    {
        Control.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_FALL_DEATH_DEBUFF, falls);
        Control.Companions.Tell(companion => companion.SetFallsThroughFloor(falls));
    }
}
