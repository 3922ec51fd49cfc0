/*
 * StartSkill loads the balloon for one shot, and FireSkill then turns the card's attack into a
 * recoil on the hero who holds it. For BG00, StartSkill also applies a further row to the hero and
 * shows a face sign and the companion with the balloon. ShowInjectionEffect is separate and does
 * not depend on the shot. StartSkill has to come first, since the other two do nothing without an
 * owner.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The untied balloon: it shoots off ahead and throws its holder back, dazed. One hero lets her companion hold it.</summary>
public sealed class KyBattleSkillRocketInjection : Component
{
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_bg00_face_01", EFFECT_OBJECT_NAME_GB = "fx_skill_bg00_rocket_gb";
    public const string EFFECT_OBJECT_NAME_SMOKE = "fx_skill_bg00_rocket_smoke";
    public const string EFFECT_OBJECT_NAME_INJECTION = "fx_skill_bg00_rocket_injection";

    private const string CompanionPart = "pt_skill_bg00_rocket_gb";
    private const float HighestGround = 50;
    private static readonly Vector3 s_companionPlace = new(1.5f, 0, 2);

    private KyBattleHeroControl? owner;
    private bool isFire;

    public void StartSkill(KyBattleHeroControl heroControl)
    {
        owner = heroControl;
        isFire = false;
        if (!owner.Is(MASTER_HERO_ID.BG00)) return;
        if (KyMasterDataCardSkill.Instance.GetRecordById((int)CS_ROCKET_INJECTION_SELF) is { } record)
        {
            /// <summary>
            /// This row is not the played card's, so its values are worked out from the hero's own
            /// level by GrowthOf.
            /// </summary>
            AttackParam gift = KyBattleUtility.CreateAttackParamFromSkillParam(owner, ShowFx.GrowthOf(owner, record), 0, null, 1);
            KyBattleController.NotifyAttack(owner, owner.Hero, ref gift, null);
        }
        SkillFx.At(owner.Transform.Position + owner.Transform.TransformDirection(ShowFx.BeforeFace), Quaternion.Identity,
            EFFECT_OBJECT_NAME_FACE);
        ShowCompanion(owner);
    }

    /// <param name="skillParam">the force upward; backward; seconds of the daze</param>
    public void FireSkill(KySkillParamGrowth skillParamGrowth, ref KySkillParamGrowth.Parameter skillParam)
    {
        // One recoil for each StartSkill; further calls are dropped until isFire is cleared there.
        if (isFire || owner == null) return;
        isFire = true;
        SkillFx.Under(ShowFx.BoneOf(owner, ShowFx.Hips), EFFECT_OBJECT_NAME_SMOKE, selfManage: false);
        AttackParam recoil = KyBattleUtility.CreateAttackParamFromSkillParam(owner, skillParamGrowth, 0, null, 1);

        // The strength of the shot is not meant for its own hero.
        recoil.power = 0;
        recoil.param = [];
        // The list is emptied first, so the recoil carries just the throw and the daze. Backward
        // is a negative p3: a param2 of 4 becomes -4.
        recoil.param.AddEffect(SKILL_JUMP, p2: skillParam.param1, p3: -skillParam.param2);
        recoil.param.AddRange(EffectList.Of(SKILL_STUN_SUICIDE, skillParamGrowth.SkillParamLink!.id, skillParam.param3));
        KyBattleController.NotifyAttack(owner, owner.Hero, ref recoil, null);
    }

    public void ShowInjectionEffect()
    {
        if (owner != null) SkillFx.Under(SkillFx.BodyOf(owner.Hero), EFFECT_OBJECT_NAME_INJECTION, selfManage: false);
    }

    private static void ShowCompanion(KyBattleHeroControl hero)
    {
        Vector3 place = hero.Transform.Position + hero.Transform.TransformDirection(s_companionPlace);
        // The effect hangs on the hero's body, so it needs the difference in height and not the
        // height itself. With the place at 2 and the ground there at 5 it is raised by 3. If the
        // ray finds no ground, GroundAt returns the place and the difference is 0.
        float height = ShowFx.GroundAt(place, HighestGround).Y - place.Y;
        SceneObject? effect = SkillFx.Under(SkillFx.BodyOf(hero.Hero), EFFECT_OBJECT_NAME_GB, selfManage: false, Vector3.UnitY * height);
        Transform? part = effect != null ? effect.Transform.Find(CompanionPart) : null;
        var companion = hero.GetComponentInChildren<KyBattleHeroGbControl>();
        if (part == null || companion == null || !part.SceneObject.TryGetComponent(out Renderer? copy)) return;
        // The figure in the effect takes over the companion's materials, so that both look alike.
        // The companion's renderer may be switched off at this moment, hence includeInactive.
        var original = companion.GetComponentInChildren<Renderer>(includeInactive: true);
        if (original != null) copy.SharedMaterials = original.SharedMaterials;
    }
}
