using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public sealed class KyBattleTimeScaleManager : Singleton<KyBattleTimeScaleManager>
{
    public float m_replayTimeScale = 1, m_currentTimeScale = 1, m_freezeTimeTimer, m_freezeTimeDuration;
    public static float CustomSpeedRatio => throw new NotSupportedException();
    public static void SetCustomRuleSpeedRatio(float ratio) => throw new NotSupportedException();
    public static void SetReplaySpeedRatio(float aRatio) => throw new NotSupportedException();
    public static bool IsFreezeTime() => throw new NotSupportedException();
    public static bool IsInFreezeActionTime() => throw new NotSupportedException();
}

public sealed class KyBattleColorFilterManager : Singleton<KyBattleColorFilterManager>
{
    public static void SetDefault(float aAmount, Texture? aLutTex) => throw new NotSupportedException();
    public static void Request(BattleColorFilter aReq) => throw new NotSupportedException();
    public static void Finish(BattleColorFilter aReq) => throw new NotSupportedException();
}

public sealed class BattleColorFilter
{
    public int priority, owner_id, group_id;
    public float begin_inter, target_amount, time, end_inter;
    public bool ignore_time_scale, useCurve, as_unique_filter, disable_in_replay;
    public AnimationCurve? curve;
    public Texture? lut_tex, blend_tex;
}

public sealed class KyBattleColorFilter : Component
{
    public bool m_CancelOnDisable;
}

public sealed class KyBattleLightEffect : Singleton<KyBattleLightEffect>
{
    public static void SetSpecialLightRot(Quaternion aRot, float lightPower) => throw new NotSupportedException();
    public static void RevertDefault() => throw new NotSupportedException();
}

public sealed class KyBattle3dRoot : Singleton<KyBattle3dRoot>
{
    public static void Regist(SceneObject? aGo, bool aIsWorldPositionStays) => throw new NotSupportedException();
}

public sealed class KyBattleFactory : Singleton<KyBattleFactory>
{
    public KyBattleSkillRoleSymboManager roleSymbolFxManager => throw new NotSupportedException();
    public static SceneObject? CreateEffect(string aName, Vector3 aPos, Quaternion aRot, Vector3 aScale, float aParticleScale = 1, Transform? aParent = null, bool aIsLocal = false, bool selfManage = false) => throw new NotSupportedException();
    public static bool isEffectWorking(string effectName, Transform? parent) => throw new NotSupportedException();
    public static SceneObject? GetEffectTemplate(string name) => throw new NotSupportedException();
    public static bool IsEffectTemplateContains(string effectName) => throw new NotSupportedException();
    public static Texture? GetCardImage(string shortName) => throw new NotSupportedException();
    public static bool IsLoadEffect(string shortName) => throw new NotSupportedException();
    public static void LoadHeroEffect(string aShortName, Action<bool>? aCallback) => throw new NotSupportedException();
    public static IObservable<Unit> LoadStageMakerEffect() => throw new NotSupportedException();
    public static void CreateHero(structure.Player player, EUserType userType, string aAiFileName, int aAiLevel, Action<KyBattleHeroControl?>? onCreated, Action<KyBattleHeroControl>? onBeforeLoading = null) => throw new NotSupportedException();
    public static void LoadHeroCameraAnimation(KyBattleHeroControl control, string aShortName, Action<bool>? aCallback) => throw new NotSupportedException();
    public static AnimationClip? GetHeroCameraAnimation(KyBattleHeroControl control, int cameraReset) => throw new NotSupportedException();
    public static void LoadHeroResultCameraAnimation(string aShortName, bool otherWinAnimation, Action<AnimationClip?> callback) => throw new NotSupportedException();
    public static IEnumerator LoadSkillEffect(structure.BattleDeckInfo? deckInfo, KyBattleHeroControl heroControl, KyBattleHeroAnimation? heroAnimation) => throw new NotSupportedException();
}
