using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// From a skill that fires to what it does. This runs on every client that plays the hero's clip.
public partial class KyBattleController
{
    /// <summary>Resolves every effect of the attack: it strikes the targets, places an object, or runs on the caster.</summary>
    /// <param name="isCheckLobbyTarget">the lobby's movable things are struck too</param>
    /// <param name="onHitCallback">gets each object that is struck</param>
    public static void NotifySkillAttack(KyBattleHeroControl? aFrom, ref AttackParam aAttackParam, KySkillParamGrowth? aSkillParamGrowth,
        List<KyBattleObject>? aTargets, KyBattleObject? aSelectedTarget, bool isCheckLobbyTarget = false,
            Action<KyBattleObject>? onHitCallback = null)
    {
        if (aFrom == null || aSkillParamGrowth is null || !aSkillParamGrowth.IsValid() || IsGameEnded) return;
        new SkillCast(aFrom, aAttackParam, aSkillParamGrowth, aTargets, aSelectedTarget, isCheckLobbyTarget).Resolve(onHitCallback);
    }

    /// <summary>A card.</summary>
    /// <param name="isCatchDizizouSkill">the hero that throws its traps keeps such a card until the throw has landed</param>
    public static void NotifySkillAttack(KyBattleHeroControl from, KyCardReal card, int objectId, List<KyBattleObject>? targets,
        KyBattleObject? selected, List<HeroSkillTrig>? skills, bool isCatchDizizouSkill)
    {
        if (isCatchDizizouSkill && from.Rule.ThrowsTraps
            && card.MdCardSkillRecordLink?.skill_state == (int)MASTER_CARD_ID.STATE_SET)
        {
            from.DizizouSetSkillCache =
                new KyBattleFxMineBombSetSkill.cardCacheInfo(from, card, objectId, [.. targets ?? []], selected, [.. skills ?? []]);
            return;
        }
        AttackParam attack = KyBattleUtility.CreateAttackParamFromSkillParam(from, card.m_skillParamGrowth, objectId, skills, 1);
        attack.attr |= ATK_ATTR.SKILL;
        attack.card_id = card.Id;
        NotifySkillAttack(from, ref attack, card.m_skillParamGrowth, targets, selected, IsLobby());
    }

    public static void NotifySpecialAttack(KyBattleHeroControl from, KySkillParamGrowth? skill, int objectId,
        List<KyBattleObject>? targets,
        KyBattleObject? selectedTarget, List<HeroSkillTrig>? selectedSkill)
    {
        AttackParam attack = KyBattleUtility.CreateAttackParamFromSkillParam(from, skill, objectId, selectedSkill, 1);
        attack.attr |= ATK_ATTR.SPECIAL;
        NotifySkillAttack(from, ref attack, skill, targets, selectedTarget, IsLobby());
    }

    /// <summary>The buffs that a card gives as it begins. Copies give them when they hear of the card.</summary>
    public static void NotifyExecCardSkill(KyBattleHeroControl hero, int slot)
    {
        if (hero.IsLocalPlayer && hero.BattlePlayer?.GetCardReal(slot) is { } card)
            KyBattleBuffDebuffManager.ExecSkill(hero, card.MdCardSkillRecordLink, card.m_skillParamGrowth, ESkillSourceType.Card);
    }

    public static void BeginSpecialAttack(KyBattleHeroControl aFrom)
    {
        if (!IsValid || aFrom.BattlePlayer is not { } player) return;
        bool hasCutIn = CheckPlaySpecialAttackCutin(aFrom);
        if (hasCutIn) KyBattleFxStageBaseColor.ExecHeroSkill();
        Tell(player.m_battlePlayerEffectHolder.m_battleFxHeroExecSkillAura, static aura => aura.ExecHeroSkill());
        if (hasCutIn) KyBattleGuiCutInHeroSkillManager.Play(player);
        SpecialAttackStateUpdate(aFrom, isHit: false);
        KyBattleDeckHeroManager.ExecSkill(player);
        if (IsPlayerCameraOwner(aFrom)) KyBattleLightEffect.Begin(aFrom);
        if (BattleManager != null && IsManualPlayer(aFrom)) BattleManager.AddSpSkillUseCount();

        float tooLate = KyMasterDataAll.GetById(vdx_Param_All_ID.RECOVER_GD_HS_LAST_TIME_THRESHOLD)?.param1 ?? 0;
        if (GameTimer > 0 && GameTimer < tooLate) Instance.m_gaugeRefunds.Add(player.m_id);
    }

    /// <summary>Three specials are used in steps, and only one of the steps is worth a cut-in.</summary>
    public static bool CheckPlaySpecialAttackCutin(KyBattleHeroControl hero)
    {
        KySkillParamGrowth special = hero.BattlePlayer.GetSpecialSkillParamGrowth();
        if (special.SkillParamLink is not { } record) return true;
        if (record.IsMatchId(SP_SKILL14))
            return hero.SceneObject.TryGetComponent(out KyBattleSkillTeslaCoilHero? coils) && coils.CoilCount > 0;
        if (record.IsMatchId(SP_SKILL30))
            return !hero.SceneObject.TryGetComponent(out KyBattleSkillGatlingGunHero? guns) || guns.GatlingGunObjectCount < 1;
        int slot = record.GetSkillIndex(SKILL_HERO_ADD_BUFF);
        return slot == 0 || !hero.SceneObject.TryGetComponent(out KyBattleSkillSuperNeet? growth)
            || growth.GetSkillCount() < special.EffectAt(slot - 1).param2;
    }

    public static void NotifyEndFreezeTime()
    {
        if (!KyBattleTimeScaleManager.IsFreezeTime()) return;
        KyBattleTimeScaleManager.RequestEndFreezeTime();
        foreach (KyBattleHeroControl hero in GetAllPlayer()) hero.Hero.ChangeModelLayer(LayerId.Hero);
    }

    /// <summary>Back to its respawn point, alive, with nothing that still pushes or pulls it.</summary>
    public static void SendHome(KyBattleHeroControl hero)
    {
        (Vector3 position, Quaternion rotation) = GetHomePlace(hero);
        LeaveEnteredBattleObjectArea(hero);
        hero.CancelPull(ignorePush: true);
        Teleport(hero, position, rotation);
    }

    public static void Teleport(KyBattleHeroControl hero, Vector3 position, Quaternion rotation)
    {
        hero.Warp(position, rotation, updateTargetPosition: true);
        if (IsPlayerCameraOwner(hero)) Cameras!.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_TELEPORT_INTER, false);
    }

    /// <summary>Makes a hero pay hit points for a skill: nothing protects it from that.</summary>
    public static void SendCost(KyBattleHeroControl hero, float amount, ATK_ATTR attr, int recordId)
    {
        var cost = new AttackParam
        {
            owner = hero.Hero,
            sender = hero.Hero,
            hit_pos = hero.Hero.GetHitPosition(),
            attr = attr,
            attr2 = ATK_ATTR_2.DECREASE_HP | ATK_ATTR_2.IGNORE_MUTEKI | ATK_ATTR_2.NO_DAMAGE_MOTION,
        };
        cost.SetAndFixOverflowPower(amount);
        cost.SetSkillRecordId(recordId);
        if (cost.power > 0) hero.Hero.SendAttack(ref cost);
    }
}
