/*
 * Reacts to the four buff events of the hero, which InitializeBuffDebuffSubscriptions ties to
 * their handlers. An added entry starts its changes in Form, Hindrances, the switch and Rule, and
 * Undo ends them in the same order. Both endings go through Undo, but OnBuffRemoved handles one
 * entry and may then send an attack, while OnBuffsBroken handles a list and plays the effects of
 * breaking. TakeFrom stands apart: it turns the parameters of an attack into buffs.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The moments in which a buff or a debuff comes, runs out or is broken. Only one that has run out can kill.
public sealed partial class HeroBuffs
{
    private const string WingsEffect = "13CardEffect";

    public void InitializeBuffDebuffSubscriptions()
    {
        // To be called once: a second call would subscribe the handlers again, and each event
        // would be handled twice.
        Hero.onBuffDebuffAddedSubject.Subscribe(OnBuffAdded).BindTo(Control);
        Hero.onBuffDebuffEnabledSubject.Subscribe(TryShowHitDebuffEffect).BindTo(Control);
        Hero.onBuffDebuffRemovedSubject.Subscribe(OnBuffRemoved).BindTo(Control);
        Hero.onBuffDebuffDestroyedSubject.Subscribe(OnBuffsBroken).BindTo(Control);
    }

    /// <summary>Where nobody fights, attacks can still bring buffs: takes over those of its effects, as buffs of the hero's own.</summary>
    public void TakeFrom(ref AttackParam attack, ReadOnlySpan<MASTER_CARD_ID> effects)
    {
        // An attack without a skill record brings nothing, because the buffs take their growth,
        // area shape and category from that record.
        if (KyMasterDataCardSkill.Instance.GetRecordById(attack.GetSkillRecordId()) is not { } record) return;
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            KySkillParamGrowth.Parameter effect = attack.GetSkillParameter(i);
            if (!effects.Contains((MASTER_CARD_ID)effect.skillType)) continue;
            // Each matching parameter gets a skill object and a buff index of its own, so an
            // attack with two matching parameters makes two buffs. The hero's own UserId is passed
            // as the giver.
            var skill = new KySkillParamGrowth();
            skill.SetParam(record);
            Hero.AddBuffDebuff(KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(Hero.GetBuffDebuffIndex(), skill, ref effect,
                Control.UserId, EBuffDebuffArea.Personal, record.area_shape, null, record.category, attack.GetSkillSourceType(), Control));
        }
    }

    public void TryShowHitDebuffEffect(KyBattleObjectBuffDebuff work)
    {
        // An entry that is added while disabled shows nothing here; the enabled event calls this
        // method again once it is on.
        if (!work.IsEnable || work.BuffOrDebuff != EBuffOrDebuff.Debuff || !KyBattleFactory.IsValid) return;
        bool weakens = work.PotencyType is EBuffDebuffPotencyType.Attack or EBuffDebuffPotencyType.Defence
            or EBuffDebuffPotencyType.Speed or EBuffDebuffPotencyType.Clock;
        // The skills named here are decided before the potency counts, so a listed skill that
        // lowers the attack still shows no fx_debuff.
        string? name = (MASTER_CARD_ID)work.SkillId switch
        {
            SP_SKILL17 or HR_ACTION37 or HR_ACTION48 => null,
            HR_PASSIVE25 => work.Effect == SKILL_TIMER_DOWN_SPEED ? "fx_gm00_hallucination" : null,
            _ => weakens ? "fx_debuff" : null,
        };
        if (name is not null) Effect.ShowAtMiddle(name);
    }

    private void OnBuffAdded(KyBattleObjectBuffDebuff entry)
    {
        KyBattleFxGuard? guard = Control.Equipment.Guard;
        if (guard != null && Control.IsNeedGuardEffect(entry)) ShowGuard(guard, entry);
        Control.Form.Start(entry);
        Hindrances.Start(entry);
        switch (entry.Effect)
        {
            case SKILL_FALLEN_ANGEL_WING_EFFECT when guard != null:
                // Param2 is compared with the current param: 3 against 5 gives the first effect, 5
                // against 5 the second.
                string wings = entry.Param2 < entry.param ? "fx_skill_heal_feather00_01" : "fx_skill_heal_feather00_02";
                Vector3 turn = Rule.WingsTurn == Vector3.Zero ? guard.RotationOffset : Rule.WingsTurn;
                Effect.TrackOnBone(WingsEffect, wings, "Character1_Spine1", turn);
                break;
            case SKILL_ATTACK_PAR_ATTACK_UP:
                Control.Combo.Allow(entry.Param4);
                break;
            case SKILL_CAMERA_OVERRIDE:
                Control.View.Override(KyMasterDataHeroCamera.GetById((int)entry.Param2));
                break;
            case SKILL_RUN_CHAIN_SAW:
                // The entry keeps the hero's yaw at this moment in param, written before the ride
                // starts.
                entry.param = Transform.Rotation.ToEuler().Y;
                RunawayRide.Start(Control);
                break;
        }
        Rule.AddBuff(entry);
        TryShowHitDebuffEffect(entry);
    }

    private void OnBuffRemoved(KyBattleObjectBuffDebuff entry)
    {
        if (Control.IsNeedGuardEffect(entry)) Effect.PlayDefaultGuardOutEffect(entry.SkillId);
        // What the entry changed is given back first; only then may an attack follow from its end.
        Undo(entry);
        switch (entry.Effect)
        {
            case SKILL_VUVUDIRU_STUN:
                // The power is all the life that is left: a hero with 340 gets a blow of 340. It
                // lands at half height, so 1 above the base for a height of 2.
                AttackParam blow = NewAttackBy(entry, Hero.Hp);
                blow.hit_pos = Transform.TransformPoint(Vector3.UnitY * (Hero.Height / 2));
                Hero.SendAttack(ref blow);
                break;
            case SKILL_BALLOON_FLY_DEAD:
                SendStoredAttack(entry, Hero.MaxHp);
                // The place of rebirth is changed only for a hero that still has a rebirth buff
                // after the attack.
                if (Hero.HasBuffDebuffByEffectId(SKILL_HERO_REBIRTH)) MoveRebirthHome();
                break;
            case SKILL_RUN_CHAIN_SAW when Hero.Hp > 0 && !KyBattleController.IsGameEnded:
                RunawayRide.Wreck(Control, entry);
                break;
            case SKILL_FALL_DEATH_DEBUFF when Hero.Hp > 0 && !Hero.IsDead():
                const int CertainDeath = 99999;
                // The attack ignores counters and MUTEKI, and its effect list repeats the same
                // power as damage without defence, so that neither of these keeps the hero alive.
                AttackParam fall = NewAttackBy(entry, CertainDeath);
                fall.attr2 = ATK_ATTR_2.IGNORE_COUNTER | ATK_ATTR_2.IGNORE_MUTEKI;
                fall.param = EffectList.Of(SKILL_LARGE_DAMAGE_NODEFENCE, entry.SkillId, CertainDeath, 1);
                Hero.SendAttack(ref fall);
                break;
        }
    }

    private void OnBuffsBroken(List<KyBattleObjectBuffDebuff> entries)
    {
        // Collected over the whole list, so that the reset effect plays at most once however many
        // entries are broken together.
        bool showsReset = false;
        foreach (KyBattleObjectBuffDebuff entry in entries)
        {
            if (entry.ParamLink?.SkillParamLink is { } record)
            {
                if (record.skill_filter_type == (int)SKILL_TYPE_GUARD)
                    Effect.PlayBreakGuardOutEffect(record.id, "se_game_skill_guardbreak00");
                else if (Control.IsNeedGuardEffect(entry) || entry.Effect == SKILL_COUNTER_ATTACK)
                    Effect.PlayBreakGuardOutEffect(record.id, null);
                else showsReset = true;
            }
            Undo(entry);
            // Breaking this mode leaves a living hero with exactly 1; the check keeps a dead one
            // from getting life back.
            if (entry.Effect == SKILL_HERO_MODE_CHANGE_ONI_RA && Hero.Hp > 0) Hero.SetHp(1);
            if (entry.Effect == SKILL_HERO_MODE_CHANGE_13) showsReset = false;
        }
        if (showsReset) SkillFx.Under(SkillFx.BodyOf(Hero), "fx_reset_02", selfManage: false);
    }

    /// <summary>Gives back what the entry has changed, unless another one that is still there changes it too.</summary>
    private void Undo(KyBattleObjectBuffDebuff entry)
    {
        Control.Form.End(entry);
        Hindrances.End(entry);
        switch (entry.Effect)
        {
            // Once the game no longer runs, the wings are left in place.
            case SKILL_FALLEN_ANGEL_WING_EFFECT when KyBattleController.IsGameRunning:
                Effect.RemoveTrackableEffect(WingsEffect);
                break;
            case SKILL_CAMERA_OVERRIDE:
                // The override is not simply dropped: the view gets the camera that the control
                // names as current at this moment.
                Control.View.Override(Control.GetCurrentCameraParam());
                break;
            case SKILL_RUN_CHAIN_SAW:
                RunawayRide.End(Control);
                break;
            case SKILL_SHOW_TEDDY_RABBIT when Control.SceneObject.TryGetComponent(out KyBattleSkillNegaTeddyRabbit? rabbit):
                rabbit.Inactivate();
                break;
            case SKILL_SHOW_WANTED_LADY when Control.SceneObject.TryGetComponent(out KyBattleSkillWantedLady? notices):
                notices.Inactivate();
                break;
        }
        Rule.RemoveBuff(entry);
    }

    private void ShowGuard(KyBattleFxGuard guard, KyBattleObjectBuffDebuff entry) =>
        Effect.SendSkillEffect(
            guard.BaseBone, guard.EffectName, guard.PositionOffset, guard.RotationOffset, guard.GetScaleOffset(), guard.ParticleScale,
            guard.IsAttach, guard.AttachType, CardColors.AttributeOf(entry.ParamLink), entry.ParamLink,
            KyBattleHeroControl.NoSlot, isSpecial: false);

    /// <summary>A blow of the special of whoever has laid the entry.</summary>
    private static AttackParam NewAttackBy(KyBattleObjectBuffDebuff entry, int power)
    {
        // If the player can't be found, owner and sender are both null and the attack goes out
        // without a maker.
        KyBattleHero? maker = KyBattlePlayerManager.GetBattlePlayerByUserId(entry.UserId)?.m_heroLink;
        return new AttackParam { owner = maker, sender = maker, power = power, attr = ATK_ATTR.SPECIAL };
    }

    /// <summary>A hero that gets up again does so at home, not in the air.</summary>
    private void MoveRebirthHome()
    {
        Transform? home = KyBattleController.GetRespawnPoint(Hero.GroupId, Control.RespawnPointId);
        // Without a respawn point the place of rebirth stays as it was.
        if (home != null) Hero.SetOverrideRebirthPosition(home.Position, home.Rotation);
    }
}
