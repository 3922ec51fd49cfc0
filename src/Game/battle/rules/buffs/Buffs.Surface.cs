/*
 * Sets out the signatures for buff areas, for carrying out skills, for buff effects and for
 * finding objects by area. Each member throws NotSupportedException, IsEnable included, so code
 * can be compiled against these types but any call ends in that exception. No state is held and no
 * type calls another; they are tied only by their parameters, as where ExecSkill takes the area,
 * the attack and the target group together.
 */
using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public sealed class KyBattleBuffDebuffArea : Component
{
    public bool IsEnable => throw new NotSupportedException();
    public void Setup(KyBattleHeroControl owner, KySkillParamGrowth growth, KySkillParamGrowth.Parameter parameter) => throw new NotSupportedException();
    public void SetEnable(bool isEnable) => throw new NotSupportedException();
    public void SetDisable() => throw new NotSupportedException();
    public void ClearEnterdList() => throw new NotSupportedException();
    public void AddEnterdHero(KyBattleHeroControl hero) => throw new NotSupportedException();
    public void AddTargetListHero(KyBattleHeroControl hero) => throw new NotSupportedException();
    public void AddEnteredMovableObject(KyLobbyReactObject movable) => throw new NotSupportedException();
    public bool CheckHeight(KyBattleObject battleObject) => throw new NotSupportedException();
    /// <summary>
    /// Asks about a whole group, while the overload below asks about one object and accepts null.
    /// </summary>
    public bool IsEntered(int aGroupId, bool aOnlyLocalHero, bool ignoreInvisible) => throw new NotSupportedException();
    public bool IsEntered(KyBattleObject? obj) => throw new NotSupportedException();
    /// <summary>
    /// The attack goes by reference here and in NotifyHeal, so an implementation works on the
    /// caller's own value and must copy it before changing it for a single target.
    /// </summary>
    public void NotifyAttack(ref AttackParam attack) => throw new NotSupportedException();
    public void NotifyHeal(ref AttackParam attack, int group, float ratio) => throw new NotSupportedException();
    public void SetDamageRange() => throw new NotSupportedException();
    public void UpdateRangeScale(float scale) => throw new NotSupportedException();
    public KyBattleObject? GetTargetHero(KyBattleObject from, int layerMask, bool ignoreInvisible) => throw new NotSupportedException();
    public void SwitchColliderForStageMaker() => throw new NotSupportedException();
}

public sealed class KyBattleBuffDebuffManager : Singleton<KyBattleBuffDebuffManager>
{
    /// <summary>
    /// Only this overload accepts null for hero, record and growth; the ones below need a hero, a
    /// skill and an area.
    /// </summary>
    public static bool ExecSkill(KyBattleHeroControl? hero, KyMasterDataCardSkillRecord? record, KySkillParamGrowth? growth, ESkillSourceType source) => throw new NotSupportedException();
    public static bool ExecSkill(KyBattleHeroControl hero, KySkillParamGrowth growth, int targetGroupId, KyBattleBuffDebuffArea area, ref AttackParam attack, bool ignoreSelf) => throw new NotSupportedException();
    /// <summary>
    /// Takes one parameter set beside the growth, for a caller that has already picked the effect.
    /// </summary>
    public static bool ExecSkill(KyBattleHeroControl hero, KySkillParamGrowth growth, KySkillParamGrowth.Parameter parameter, int targetGroupId, KyBattleBuffDebuffArea area, ref AttackParam attack, bool ignoreSelf) => throw new NotSupportedException();
    public static bool ExecCardSkill(KyBattleHeroControl hero, MltAction action) => throw new NotSupportedException();
}

public sealed class KyBattleBuffDebuffEffectManager : Singleton<KyBattleBuffDebuffEffectManager>
{
    /// <summary>
    /// Needs a real player, whereas the two methods below also accept null.
    /// </summary>
    public static void RegistPlayer(KyBattlePlayer player) => throw new NotSupportedException();
    public static void EnableUniqueEffect(KyBattlePlayer? aBattlePlayer, string aEffectName, bool aIsEnable) => throw new NotSupportedException();
    public static void ResetBuffEffectBaseAttachPosY(KyBattlePlayer? player) => throw new NotSupportedException();
}

public sealed class KyBattleAreaManager : Component
{
    public void RegistDynamicObject(KyBattleObject battleObject) => throw new NotSupportedException();
    /// <summary>
    /// Both lookups take a level and a position and promise a list, never null.
    /// </summary>
    public List<KyBattleObject> GetAreaObjects(int level, Vector3 position) => throw new NotSupportedException();
    public List<KyBattleObject> GetAroundAreaObjects(int level, Vector3 position) => throw new NotSupportedException();
}
