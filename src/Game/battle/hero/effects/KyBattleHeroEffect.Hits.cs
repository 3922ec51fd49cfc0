using battle;

namespace Vandrix;

// What shows on a hero that is hit.
public sealed partial class KyBattleHeroEffect
{
    private const ATK_ATTR SkillKinds = ATK_ATTR.SPECIAL | ATK_ATTR.SKILL | ATK_ATTR.DOT | ATK_ATTR.DASH | ATK_ATTR.HERO_ACTION;
    private const string Hips = "Character1_Hips";

    /// <summary>The names that the cards' short ones stand for, so that a hit makes no new text.</summary>
    private static readonly Dictionary<string, string> s_skillHitNames = [];

    /// <summary>An enemy's blow that does nothing is seen to be kept off. What a hero does to itself is no such blow.</summary>
    public void PlayHit(KyBattleHeroControl aDamaged, Vector3 aHitPos, bool isDash, bool isWeak, bool isMuteki, AttackParam aAttack,
        int aHeroId, bool isGuard, Transform? aParent = null)
    {
        if (!aAttack.HasAttr(ATK_ATTR.NO_DAMAGE_EFFECT))
        {
            bool getsThrough = !isMuteki || (!aDamaged.Hero.IsMutekiNotHide(false) && aAttack.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI));
            if (getsThrough) PlayHit(ref aHitPos, isWeak, aAttack, aHeroId, aParent);
            else if (aAttack.owner != Control.Hero) PlayMuteki(aHitPos, "fx_hit_0002", aHeroId);
        }
        if (aAttack.HasAttr_2(ATK_ATTR_2.EXTRA_DAMAGE_EFFECT) && aHeroId == (int)MASTER_HERO_ID.SD00)
        {
            Transform? sword = aDamaged.Hero.HeroAnimation.FindTransform("weapon_sword");
            KyBattleFactory.CreateEffect("fx_sd00_filling", Vector3.Zero, Quaternion.Identity, Vector3.One, 1, sword, aIsLocal: true);
        }
    }

    /// <summary>The skill's own hit, else the attacker's, else the usual one. What a card costs its own hero shows none.</summary>
    public void PlayHit(ref Vector3 aHitPos, bool isWeak, AttackParam aAttack, int aHeroId, Transform? aParent)
    {
        if (Control.IsRA00AbilitySelfHarm && aAttack.owner == Control.Hero) return;
        if (aAttack.HasAttr(SkillKinds) && PlaySkillHit(ref aHitPos, aAttack, aHeroId, aParent)) return;
        if (aAttack.HasAttr(ATK_ATTR.NORMAL) && PlayAttackersHit(aHitPos, aAttack, aHeroId)) return;
        PlayHitSound(aHitPos, aHeroId);
        if (KyBattleController.IsHitEffectEnabledHero(Control.HeroId)) CreateHit("fx_ch_00_hit_atk_0001", aHitPos, null);
    }

    /// <summary>A blow that does nothing.</summary>
    public SceneObject? PlayMuteki(Vector3 aPos, string aName, int aHeroId) => CreateHit(aName, aPos, null);

    private static SceneObject? CreateHit(string name, Vector3 position, Transform? parent) =>
        KyBattleFactory.CreateEffect(name, position, Quaternion.Identity, Vector3.One, 1, parent);

    private static void PlayHitSound(Vector3 position, int heroId)
    {
        if (KyMasterDataSoundSe.GetRecord(heroId, (int)MASTER_SOUND_ID.SE_DAMAGE, 0) is { } sound)
            KyAudioManager.PlaySe3D(sound.file, position, aPitch: Randoms.Range(-sound.data00, sound.data00));
    }

    private static string SkillHitName(string shortName)
    {
        if (shortName.StartsWith("fx_", StringComparison.Ordinal)) return shortName;
        if (!s_skillHitNames.TryGetValue(shortName, out string? name)) s_skillHitNames[shortName] = name = "fx_skill_hit_" + shortName;
        return name;
    }

    /// <returns>whether nothing more is to be shown</returns>
    private bool PlaySkillHit(ref Vector3 position, in AttackParam attack, int heroId, Transform? parent)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(attack.GetSkillRecordId()) is not { file_hit.Length: > 0 } record) return false;
        var skill = (MASTER_CARD_ID)record.id;
        bool isAtFeet = record.file_hit == "fx_reset";
        if ((isAtFeet ? "Character1_Reference" : HitBoneOf(skill)) is { } bone) parent = Control.Hero.HeroAnimation.FindTransform(bone);
        if (skill == MASTER_CARD_ID.SP_SKILL54 && KyBattleFactory.isEffectWorking(record.file_hit, parent)) return true;
        if (isAtFeet) position = Control.Hero.Transform.Position;
        else if (skill == MASTER_CARD_ID.HR_ACTION56 && parent != null) position = parent.Position;

        SceneObject? effect = CreateHit(SkillHitName(record.file_hit), position, parent);
        if (effect == null) return false;
        effect.AdaptToCard(attack.card_id);
        PlayHitSound(position, heroId);
        KyBattleHeroControl? attacker = attack.owner == null ? null : KyBattleController.GetPlayerHero(attack.owner.Id);
        if (attacker != null && effect.TryGetComponent(out KyBattleFxTeamColorSettingProperty? colors))
        {
            colors.SetTeamColor((EGroupId)attacker.Hero.GroupColorId);
            colors.OwnerUserId = attacker.UserId;
        }
        return true;
    }

    private static string? HitBoneOf(MASTER_CARD_ID skill) => skill switch
    {
        MASTER_CARD_ID.SP_SKILL24 or MASTER_CARD_ID.HR_ACTION17 or MASTER_CARD_ID.SP_SKILL54 => Hips,
        MASTER_CARD_ID.CS_FALLEN_ANGEL_WING => "Character1_Spine",
        MASTER_CARD_ID.HR_ACTION56 => "Character1_Spine1",
        _ => null,
    };

    /// <returns>whether nothing more is to be shown</returns>
    private static bool PlayAttackersHit(Vector3 position, in AttackParam attack, int heroId)
    {
        if (attack.owner == null || !attack.owner.SceneObject.TryGetComponent(out KyBattleHeroControl? attacker)) return false;
        if (!HasHitOfItsOwn(attacker)) return attacker.IsRA00AbilitySelfHarm;
        PlayHitSound(position, heroId);
        SceneObject? effect = CreateHit(attacker.HeroParam.StrikeHit, position, null);
        if (effect != null && effect.TryGetComponent(out KyBattleFxTeamColorSetting? colors))
            colors.SetTeamColor((EGroupId)attacker.Hero.GroupColorId);
        return true;
    }

    private static bool HasHitOfItsOwn(KyBattleHeroControl attacker)
    {
        KyBattleHeroParam param = attacker.HeroParam;
        return param.StrikeHit.Length > 0
            && attacker.Hero.param_mode_change >= param.StrikeHitFromMode
            && (param.StrikeHitDuring == 0 || attacker.Hero.HasBuffDebuffByEffectId(param.StrikeHitDuring));
    }
}
