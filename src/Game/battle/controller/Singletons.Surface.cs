/*
 * Declares the battle factory's operations for effects, card images, heroes and camera animations,
 * each with a body that throws NotSupportedException. The signatures let callers compile, but a
 * call that reaches one ends in the exception and not in a null, a false or an empty result.
 */
using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public sealed class KyBattleFactory : Singleton<KyBattleFactory>
{
    /// <summary>
    /// Unlike the static methods below, this one is read through an instance.
    /// </summary>
    public KyBattleSkillRoleSymboManager roleSymbolFxManager => throw new NotSupportedException();
    public static SceneObject? CreateEffect(string aName, Vector3 aPos, Quaternion aRot, Vector3 aScale, float aParticleScale = 1, Transform? aParent = null, bool aIsLocal = false, bool selfManage = false) => throw new NotSupportedException();
    public static bool isEffectWorking(string effectName, Transform? parent) => throw new NotSupportedException();
    public static SceneObject? GetEffectTemplate(string name) => throw new NotSupportedException();
    public static bool IsEffectTemplateContains(string effectName) => throw new NotSupportedException();
    public static Texture? GetCardImage(string shortName) => throw new NotSupportedException();
    public static bool IsLoadEffect(string shortName) => throw new NotSupportedException();
    /// <summary>
    /// The exception comes before the callback could be used, so a caller that waits for it gets no
    /// false either. The same holds for the other methods that take a callback.
    /// </summary>
    public static void LoadHeroEffect(string aShortName, Action<bool>? aCallback) => throw new NotSupportedException();
    public static IObservable<Unit> LoadStageMakerEffect() => throw new NotSupportedException();
    public static void CreateHero(structure.Player player, EUserType userType, string aAiFileName, int aAiLevel, Action<KyBattleHeroControl?>? onCreated, Action<KyBattleHeroControl>? onBeforeLoading = null) => throw new NotSupportedException();
    public static void LoadHeroCameraAnimation(KyBattleHeroControl control, string aShortName, Action<bool>? aCallback) => throw new NotSupportedException();
    public static AnimationClip? GetHeroCameraAnimation(KyBattleHeroControl control, int cameraReset) => throw new NotSupportedException();
    public static void LoadHeroResultCameraAnimation(string aShortName, bool otherWinAnimation, Action<AnimationClip?> callback) => throw new NotSupportedException();
    /// <summary>
    /// No iterator, since it has no yield: the exception rises at the call itself, before a
    /// coroutine could start.
    /// </summary>
    public static IEnumerator LoadSkillEffect(structure.BattleDeckInfo? deckInfo, KyBattleHeroControl heroControl, KyBattleHeroAnimation? heroAnimation) => throw new NotSupportedException();
}
