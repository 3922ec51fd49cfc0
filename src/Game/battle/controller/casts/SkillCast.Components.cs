/*
 * Carries out the skill effects that live in components on the caster. RunSpecial and PutOnShow
 * choose by effect code: true closes the effect here, while false means that it needs more work or
 * that the code is none of theirs. Use works with a component that is already there, Get adds an
 * absent one, and Renew replaces it. The cast's fields are shared with the other methods of the
 * class, so a change to m_attack or m_hasPlacedOnReceivers counts for what follows in the same
 * cast.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Effects that a component on the caster carries out. Where the hero's set-up has to bring it, a hero without it skips the effect.
internal sealed partial class SkillCast
{
    /// <returns>whether that was all that the effect does</returns>
    private bool RunSpecial(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        switch (code)
        {
            // The two fields are renewed and not reused, so each cast sets up a fresh component.
            case SKILL_HERO_DAMAGE_FIELD: Renew<KyBattleSkillDamageField>().Setup(m_caster, m_skill, effect, m_attack); break;
            case SKILL_HERO_PUSH_FIELD: Renew<KyBattleSkillPushField>().Setup(m_caster, m_skill, effect, m_attack); break;
            case SKILL_HERO_HEAL_AURA: Use<KyBattleSkillHealAuraHero>(static aura => aura.TurnOn()); break;
            case SKILL_HERO_WITHERING_AURA: Use<KyBattleSkillWitheringAuraHero>(static aura => aura.TurnOn()); break;
            case SKILL_HERO_AURA: Use<KyBattleSkillAuraHero>(static aura => aura.TurnOn()); break;
            case SKILL_HERO_TESLA_COIL: Use<KyBattleSkillTeslaCoilHero>(coils => coils.CreateNewCoil(m_attack.attr)); break;
            case SKILL_HERO_FORWARD_FRIEND_TELEPORT: Use<KyBattleSkillTeleportDoor>(static door => door.ExecuteTeleport()); break;
            case SKILL_HERO_GATLINGGUN: SetDownGun<KyBattleSkillGatlingGunHero>(); break;
            case SKILL_HERO_EXPLOSION: Use<KyBattleSkillVidaverExplosionHero>(static blast => blast.Invoke()); break;
            case SKILL_HERO_LAND_INTERFERENCE: Use<KyBattleSkillLandSizeMaxChange>(static lands => lands.HeroSkillExec()); break;
            case SKILL_HERO_AREA_DEAD: Use<KyBattleSkillAreaDead>(static area => area.Excute()); break;
            case SKILL_HERO_FALL_DEATH: Use<KyBattleSkillSkyRend>(static rend => rend.Exec()); break;
            case SKILL_HERO_MAP_POINTING_ATTACK_LOCKON: Use<KyBattleSkillMapPointingAttack>(static attack => attack.Exec()); break;
            case SKILL_ACADEMY_PUNISHMENT:
                Get<KyBattleSkillVuvudiruRocketHelper>().SetUp(m_caster, m_skill, effect.param1,
                effect.param2); break;
            case SKILL_DASH_DAMAGE_AREA: Get<KyBattleSkillDashDamageArea>().SetUp(m_caster, m_skill); break;
            case SKILL_DASH_ROLLING_ATTACK: Get<KyBattleSkillDashRollingAttack>().SetUp(m_caster, m_skill); break;
            case SKILL_VARIDE: Tell(m_caster.VarideControl, second => second.Setting(effect.param1, effect.param2, effect.param3)); break;
            case SKILL_HERO_SCALE_UP:
                Tell(m_caster.GetComponentInChildren<KyBattleSkillHeroScaleing>(),
                    size => size.StartUpScale(effect.param2, effect.param3, effect.param4));
                // False even when no scaling component was found, so the rest of the effect goes
                // on without the show.
                return false;
            case SKILL_HERO_ADD_BUFF: Grow(effect); break;
            case SKILL_HERO_MODE_CHANGE_NH_BK: TakeAirDrop(effect); break;
            case SKILL_FREEZING_AREA: LayFreezingPath(effect); break;
            case SKILL_HERO_RANDOM_BUFF: DrawRandomBuff(); break;
            case SKILL_CONTINUOUS_SKILL: RepeatOnTarget(effect); break;
            // A copy under another effect code goes to the caster itself; the parameters stay as
            // they are.
            case SKILL_EAGLE_CAMERA: Send(m_caster.Hero, effect with { skillType = (int)SKILL_CAMERA_OVERRIDE }); break;

            // These leave an entry, or strike, as well.
            case SKILL_LARGE_DAMAGE_NODEFENCE_WITH_SELF_HARM: CountCombo(effect); return false;
            default: return false;
        }
        return true;
    }

    /// <inheritdoc cref="RunSpecial"/>
    private bool PutOnShow(MASTER_CARD_ID code, KySkillParamGrowth.Parameter effect)
    {
        switch (code)
        {
            case SKILL_ROSE_ROAD: Get<KyBattleSkillRoseRoad>().Setup(m_caster, ref effect); break;
            case SKILL_SELF_DESTRUCT_MISSILE: Get<KyBattleSkillSelfDestructMissile>().Setup(m_caster, ref effect); break;
            case SKILL_SHOW_LAYER_MAGIC_CIRCLE: Get<KyBattleSkillLayerMagicCircle>().Setup(m_caster, ref effect); break;
            case SKILL_SHOW_CAPTIVE_MAGICAL_GIRL: Get<KyBattleSkillCaptiveMagicalGirl>().Setup(m_caster, ref effect); break;
            case SKILL_POISON_GUY_AREA: KyBattleSkillPoisonGuyArea.Setup(m_caster); break;
            case SKILL_PUSHING_ACTIVITY: KyBattleSkillPushingActivity.StartSkill(m_caster); break;
            case SKILL_ROCKET_INJECTION: Get<KyBattleSkillRocketInjection>().FireSkill(m_skill, ref effect); break;
            // Passing m_attack by reference lets the component change the attack that the rest of
            // this cast works with.
            case SKILL_RANDOM_TACTICS: Get<KyBattleSkillRandomTactics>().Setup(m_caster, ref effect, ref m_attack); break;
            case SKILL_SHOW_TRUMP_SOLDIER: Get<KyBattleSkillShowTrumpSoldier>().StartSkill(m_caster, ref effect); break;
            case SKILL_SHOW_STARSTORM: Get<KyBattleSkillStarstorm>().Setup(m_caster, ref effect); break;
            case SKILL_SHOW_FALLEN_ANGEL_BACKGROUND: Get<KyBattleSkillFallenAngelBackground>().StartSkill(); break;
            case SKILL_SHOW_FOX_FIRE: Get<KyBattleSkillFoxFire>().StartSkill(m_caster, ref effect); break;
            case SKILL_SHOW_PLACARD: Get<KyBattleSkillPlacard>().StartSkill(m_caster, ref effect); break;
            case SKILL_SHOOT_MINI_GREED: Get<KyBattleSkillMiniGreed>().StartSkill(m_caster, m_skill, ref effect); break;
            case SKILL_SHOW_ONIGIRI:
                // For any other hero nothing is shown, yet the effect still counts as done.
                if (m_caster.Is(MASTER_HERO_ID.DK00)) Get<KyBattleSkillShowRuradev>().Init(m_caster.Hero, effect.param1);
                break;
            case SKILL_SET_MINI_GATLING: SetDownGun<KyBattleSkillMiniGatlingGunHero>(); break;
            case SKILL_CHERRY_PIE
                or SKILL_SET_FIREWORKS:
                SkillFx.Under(m_caster.Transform, $"fx_skill_{m_record.file}_01", selfManage: false); break;
            case SKILL_CHAT_COLOR_PINK: KyBattleGuiPeluChatMessageManager.SetChatColorPink(); break;
            case SKILL_CHAT_COLOR_ORANGE:
                KyBattleGuiPeluChatMessageManager.SetChatColorOrange();
                KyBattleGuiPeluChatMessageManager.SetRandomIconRate(effect.param1);
                break;
            case SKILL_CHANGE_BGM: ChangeMusic(); break;

            // These leave an entry as well, whose end ends the show.
            case SKILL_SHOW_TEDDY_RABBIT: Get<KyBattleSkillNegaTeddyRabbit>().Setup(m_caster, ref effect); return false;
            case SKILL_SHOW_WANTED_LADY: Get<KyBattleSkillWantedLady>().Setup(m_caster, ref effect); return false;
            default: return false;
        }
        return true;
    }

    /// <summary>
    /// A missing part leaves the command unrun without an error, which is how Use skips an effect
    /// that the hero isn't set up for.
    /// </summary>
    private static void Tell<T>(T? part, Action<T> command) where T : Component
    {
        if (part != null) command(part);
    }

    private void Use<T>(Action<T> command) where T : Component => Tell(m_caster.GetComponent<T>(), command);
    private T Get<T>() where T : Component => m_caster.SceneObject.GetOrAddComponent<T>();

    private T Renew<T>() where T : Component
    {
        // The old component has to go first, or the caster would carry two and a later
        // GetComponent could find the outdated one.
        EngineObject.DestroyNow(m_caster.GetComponent<T>());
        return m_caster.SceneObject.AddComponent<T>();
    }

    /// <summary>The skill's power is the gun's: setting it down hurts nobody.</summary>
    private void SetDownGun<T>() where T : GatlingGunKeeper
    {
        // Set before the gun is looked for, so it holds even if the hero has no such component.
        m_hasPlacedOnReceivers = true;
        Use<T>(static guns => guns.CreateNewGatlingGunByLocalSkill());
    }

    private void Grow(KySkillParamGrowth.Parameter effect)
    {
        // Has to be asked before Get, which adds the component and would make every cast look like
        // a later one. Init thus runs once per component.
        bool isFirst = m_caster.GetComponent<KyBattleSkillSuperNeet>() == null;
        var growth = Get<KyBattleSkillSuperNeet>();
        if (isFirst) growth.Init(m_caster.Hero, m_caster.Hero.HeroAnimation);
        // param2 is the highest count. If it is 3, a count of 2 still adds a level, while from 3
        // on the effect is shown and nothing grows.
        if (growth.GetSkillCount() >= effect.param2) growth.ShowEffect();
        else growth.AddNeetLevel(m_skill, effect);
    }

    private void LayFreezingPath(KySkillParamGrowth.Parameter effect)
    {
        // As in Grow, this must come before Get. The first cast's skill and parameters set the
        // path up; later casts just start the freezing again and their parameters aren't read.
        bool isFirst = m_caster.GetComponent<KyBattleSkillFreezingArea>() == null;
        var path = Get<KyBattleSkillFreezingArea>();
        if (isFirst) path.SetUp(m_caster, m_skill, effect.param1, effect.param2, effect.param3, effect.param4);
        path.FreezeStart();
    }

    /// <summary>The owner has drawn the number, so all clients get the same skill.</summary>
    private void DrawRandomBuff()
    {
        // Without the list of ids nothing is drawn and the skill ends quietly, as it does below
        // for an id that has no record.
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.RANDOM_BUFF_IDS) is not { } ids) return;
        // The weights yield an index and the ids are read at that index, so both rows must keep
        // the same order: index 2 means the third weight and the third id.
        int recordId = (int)ids.GetParamByIndex(Draw(vdx_Param_All_ID.RANDOM_BUFF_WEIGHTS, m_caster.SyncedRandomValue));
        if (KyMasterDataCardSkill.Instance.GetRecordById(recordId) is not { } record) return;
        // The drawn skill is an attack of its own on the caster, but keeps this cast's object_id
        // and source type, so it can still be traced to this cast.
        AttackParam drawn = KyBattleUtility.CreateAttackParamFromSkillParam(m_caster, GrowLike(record, m_skill), m_attack.object_id, null, 1);
        drawn.CopySkillSourceTypeAttr(ref m_attack);
        KyBattleController.NotifyAttack(m_caster, m_caster.Hero, ref drawn, record);
    }

    /// <returns>from 0, which is white, to 1</returns>
    private float DrawFeathers()
    {
        // Without the background component there is nothing to mark, and the synced value is used
        // as it is.
        if (!m_caster.SceneObject.TryGetComponent(out KyBattleSkillFallenAngelBackground? night)) return m_caster.SyncedRandomValue;
        // The launch is noted even when the feathers are fixed to white and the random value is
        // not used.
        night.IsFallenAngelWingLaunched = true;
        return night.IsFallenAngelWingFixWhite ? 0 : m_caster.SyncedRandomValue;
    }

    private void RepeatOnTarget(KySkillParamGrowth.Parameter effect)
    {
        // A blow that has missed is not repeated.
        KyBattleObject? target = HasReach() ? m_receivers.FirstOrDefault() : m_selected;
        // Without a target the component sits on the caster and gets null as its target. It is
        // added anew for each cast, so several series can run side by side, even on one target.
        SceneObject holder = target != null ? target.SceneObject : m_caster.SceneObject;
        holder.AddComponent<KyBattleSkillContinueTarget>()
            .StartSkill(target, (int)effect.param1, effect.param2, m_caster, ref m_attack, m_skill);
    }

    /// <summary>The weapon is for the caster, though the row aims at a land.</summary>
    private void TakeAirDrop(KySkillParamGrowth.Parameter weapon)
    {
        // Runs for every caster. What follows is for the local player alone, so that the pick-up
        // is reported by one client and not by each that handles the cast.
        Send(m_caster.Hero, weapon);
        if (!m_caster.IsLocalPlayer) return;
        Use<KyBattleSkillAirDropHelper>(static helper => helper.DestroyAirDrop());
        Vector3 place = m_caster.Transform.Position;
        KyNetworkController.SendActionSpecialVezodidaAirDropGetComplete(TARGET_TYPE.NONE, 0, place, place, m_caster.UserId, 0, 0);
        // Cleared after the message has gone out, which ends the state of picking up.
        m_caster.VezodidaAirDropGetting = false;
    }

    /// <summary>The first blow of the series costs the caster a share of its life.</summary>
    private void CountCombo(KySkillParamGrowth.Parameter effect)
    {
        var series = Get<KyBattleSkillComboCounter>();
        // Counts before the test below, so the first blow reads 1. With a param4 of 0.1 and a
        // MaxHp of 2000 it costs 200, and the second blow costs nothing.
        series.CountUp(ref m_attack);
        if (series.Count == 1) KyBattleController.SendCost(m_caster, effect.param4 * m_caster.Hero.MaxHp, ATK_ATTR.NONE, m_record.id);
    }

    private void ChangeMusic()
    {
        // The skill's own file name comes first, then the music of the caster's hero. If neither
        // has a record, what is playing goes on.
        KyMasterDataSoundBgmRecord? music = KyMasterDataSoundBgm.GetByFileName(m_record.file)
            ?? KyMasterDataSoundBgm.GetById(m_caster.HeroReal.HeroRecordLink.bgm_id);
        if (music is not null) KyAudioManager.PlayBgm(music);
    }
}
