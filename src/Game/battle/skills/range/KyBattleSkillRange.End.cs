/*
 * Carries an object from going off to its removal, with m_state passing through Fire, Ending,
 * EndWait and End. OnFire widens the area and stops the body; UpdateFire then holds the hit back
 * until the delay and a physics step are over, and Deliver sends it. UpdateEnding takes the object
 * out of the battle and chooses its closing effect, and UpdateEndWait calls SkillDestroy once
 * nothing is left to see. SkillDestroy may also cut in earlier, and DestructionStep does the
 * leaving when the scene object is destroyed from elsewhere.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Going off, playing out, and going away.
public partial class KyBattleSkillRange
{
    /// <summary>An effect that cannot play out is waited for no longer than this.</summary>
    private const float LongestEndWait = 5;

    /// <summary>
    /// Seconds that an air drop stays in EndWait; clearing m_goEffect then lets UpdateEndWait
    /// finish, unless a mark still shows.
    /// </summary>
    private const float AirDropLinger = 1;

    private float m_endWaitTime;

    /// <summary>A trap's volume has grown in this physics step at the earliest; it knows only after the next whom it holds.</summary>
    private bool m_awaitsPhysicsStep;

    public void OnFire()
    {
        m_area.SetDamageRange();
        m_state = EState.Fire;
        m_awaitsPhysicsStep = true;
        if (m_goObj != null) m_goObj.SetActive(false);
        if (m_rigidbody != null)
        {
            // Stopped and weightless, so that the hit comes from the place where it went off, even
            // after a delay.
            m_rigidbody.Velocity = m_rigidbody.AngularVelocity = Vector3.Zero;
            m_rigidbody.UseGravity = false;
        }
        if (GetEffectType() == EEffectType.OnFire) m_goEffect = CreateEffect(GetSkillEffectName());
        if (RecordId != HR_PASSIVE04) PlayTriggeredSe();
        if (m_layerStand != null) m_layerStand.RemoteFire();
    }

    public void PlayTriggeredSe()
    {
        string sound = "se_game_skill_trap_on";
        if (IsExplosiveSkill()) sound = "se_game_skill_trap_on_explosion";
        else if (RecordId == CS_PORTAL_BOM00) sound = "se_game_skill_portal_bomb";
        KyAudioManager.PlaySe3D(sound, Transform.Position);
    }

    /// <summary>
    /// Does nothing in EndWait, where a return to Ending would show the ending a second time.
    /// </summary>
    public virtual void SkillEnd()
    {
        if (m_state != EState.EndWait) SkillEndForcibly();
    }

    /// <summary>
    /// Unlike SkillEnd it also works in EndWait, and sends the object through UpdateEnding again;
    /// only End is final.
    /// </summary>
    public void SkillEndForcibly()
    {
        if (m_state != EState.End) m_state = EState.Ending;
    }

    /// <summary>Goes at once, without playing out.</summary>
    public void SkillDestroy()
    {
        if (m_state == EState.End) return;
        if (Kind == SKILL_HERO_AIRDROP && m_goObj != null)
            SkillFx.At(m_goObj.Transform.Position, m_goObj.Transform.Rotation, "fx_nh00_supplies_out");
        if (Kind == SKILL_HERO_TURRET_MOVE_MYSELF)
        {
            if (HeroControl != null) HeroControl.EndSkillTurretMoveMySelf();
            if (m_goObj != null) DropMagazine();
        }
        // Leaving comes before End is set, and End tells DestructionStep that it need not be done
        // again.
        LeaveBattle();
        m_state = EState.End;
        Destroy(SceneObject);
    }

    protected override void DestructionStep()
    {
        // Without an area Setup has refused or never run, so nothing was registered.
        if (m_area == null) return;
        if (m_state != EState.End)
        {
            if (Kind == SKILL_HERO_TURRET_MOVE_MYSELF && HeroControl != null) HeroControl.EndSkillTurretMoveMySelf();
            LeaveBattle();
        }
        Destroy(SceneObject);
        Destroy(m_goEffect);
    }

    private void UpdateFire(float dt)
    {
        bool delivers = GetLifeType() is ELifeType.Approach or ELifeType.TimerFire && Kind != SKILL_HERO_TRACKING_NEAR_LA;
        // Without a sender there is no attack to send, and the other life types work through their
        // area or driver, so both go straight to Ending.
        if (m_attackParam.sender == null || !delivers)
        {
            m_state = EState.Ending;
            return;
        }
        m_damageDelay -= dt;
        if (m_damageDelay > 0 || m_awaitsPhysicsStep)
        {
            // A remote destroy without a remote fire ends the object while its delay still runs,
            // and nothing is delivered.
            if (m_bRemoteDestroy && !m_bRemoteFire && m_damageDelay > 0) m_state = EState.Ending;
            return;
        }
        Deliver();
        m_state = EState.Ending;
    }

    private void Deliver()
    {
        if (Kind == SKILL_REMOTE_HEAL) m_area.NotifyHeal(ref m_attackParam, GroupId, m_SkillParam.param2);
        else if (Kind == SKILL_SET_SURPRISE_BOX)
        {
            if (SurpriseBox != null) m_goEffect = SurpriseBox.OnOpen(m_SkillParam, m_attackParam);
        }
        else
        {
            // The attack was made at setup with the position of that time, and the object may have
            // moved since.
            m_attackParam.from_pos = Transform.Position;
            m_area.NotifyAttack(ref m_attackParam);
        }
    }

    private void UpdateEnding()
    {
        // The old effects play out before ShowEnd, which may put a new one into m_goEffect that
        // must not be stopped at once.
        PlayOut(m_goEffect);
        PlayOut(m_goMark);
        PlayOut(m_goPrepare);
        LeaveBattle();
        m_area.SetEnable(false);
        ShowEnd();
        m_state = EState.EndWait;
    }

    /// <summary>
    /// Whatever is left in m_goEffect here is what UpdateEndWait waits for.
    /// </summary>
    private void ShowEnd()
    {
        if (Kind == SKILL_HERO_TURRET_MOVE_MYSELF) PackUpCarriedTurret();
        else if (Kind == SKILL_HERO_TURRET)
        {
            ReplaceObjectBy("fx_fg00_special_04");
            KyAudioManager.PlaySe3D("se_fg00_skill_original00_end", Transform.Position);
        }
        else if (RecordId == HR_ACTION37)
        {
            if (m_goObj != null && m_goObj.TryGetComponent(out KyBattleFxInOutEffect? growth)) growth.OutTimer.IsEnabled = true;
            m_goEffect = m_goObj;
        }
        else if (Kind == SKILL_RUVORUZA_SUMMON)
        {
            if (SceneObject.TryGetComponentInChildren(out KyBattleFxRuvoruza? doll)) doll.EndEffect();
        }
        else if (Kind == SKILL_HERO_AIRDROP) this.CallAfterTime(AirDropLinger, () => m_goEffect = null);
        else if (RecordId == SP_SKILL49) PlayOut(m_goEffect = m_goObj);
        else if (RecordId == HR_ACTION48) ReplaceObjectBy("fx_fa00_action_chain_out");
        else if (Kind == SKILL_SET_SURPRISE_BOX)
        {
            if (SurpriseBox != null) SurpriseBox.Disapper();
        }
        else if (Kind == SKILL_HERO_COOLDOWN_FIELD) ReplaceObjectBy("fx_sd00_special_04");
        else if (RecordId == CS_POISON_GUY_AREA && m_goEffect != null && m_goEffect.TryGetComponent(out KyBattleFxTriggerPlaySe? bubbling))
            bubbling.EnablePlaySe = false;
    }

    private void ReplaceObjectBy(string effect)
    {
        Destroy(m_goObj);
        m_goEffect = CreateEffect(effect);
    }

    private void UpdateEndWait()
    {
        m_endWaitTime += KyGameTimer.Game.deltaTime;
        // The warning in m_goPrepare is not waited for; it has only been told to play out.
        if (m_endWaitTime >= LongestEndWait || (!IsShown(m_goEffect) && !IsShown(m_goMark))) SkillDestroy();
    }

    /// <summary>
    /// An object that ends normally comes here twice, from UpdateEnding and from SkillDestroy, so
    /// both calls must bear repetition.
    /// </summary>
    private void LeaveBattle()
    {
        KyBattleController.LeaveEnteredBattleObjectArea(this);
        KyBattleController.RemoveSkillRangeObject(this);
    }

    private static bool IsShown(SceneObject? effect) => effect != null && effect.ActiveSelf;

    private static void PlayOut(SceneObject? effect)
    {
        if (IsShown(effect)) effect!.SendPlayOut(reset: true);
    }
}
