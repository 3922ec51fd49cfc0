/*
 * Fetches the special camera clips, card effects, cut-in pictures and card images of a hero, and
 * hands out the camera clips by key. Special clips, effects and card images go into dictionaries
 * that all heroes share and that are checked before each load; result clips go straight to the
 * callback. What cannot be found leaves no entry, and the lookup of a special clip then turns to
 * the common one. The loaders of camera clips run on the factory and report failure at once when
 * there is none.
 */
using System.Collections;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// What a hero will need in the middle of a fight is fetched before the battle begins.
public partial class KyBattleFactory
{
    /// <summary>The clip of heroes that have none of their own goes by this name in place of theirs.</summary>
    private const string CommonCameraKey = "common";

    /// <summary>A special has up to three camera clips, one for each kind of animated camera.</summary>
    private static readonly MASTER_HERO_ID[] s_animatedCameras = [CAM_INIT_ANIM_HIDE_CP, CAM_INIT_ANIM1_HIDE_CP, CAM_INIT_ANIM2_HIDE_CP];

    private readonly Dictionary<string, AnimationClip> m_cameraClips = [];

    /// <summary>The clip of a hero's special for a camera record's way of resetting; none when it has none.</summary>
    public static AnimationClip? GetHeroCameraAnimation(KyBattleHeroControl control, int cameraReset)
    {
        // The position in s_animatedCameras is the clip's index, in loading as well as here:
        // CAM_INIT_ANIM1_HIDE_CP gives 1. A reset that is not listed gives -1 and so no clip.
        int index = Array.IndexOf(s_animatedCameras, (MASTER_HERO_ID)cameraReset);
        if (!IsValid || index < 0) return null;
        return Instance.m_cameraClips.TryGetValue(HeroCameraAnimationReplacer.GetAnimationCameraKey(control, index),
            out AnimationClip? own)
            ? own
            : Instance.m_cameraClips.GetValueOrDefault(HeroCameraAnimationReplacer.GetAnimationCameraKey(CommonCameraKey, index));
    }

    public static void LoadHeroCameraAnimation(KyBattleHeroControl control, string aShortName, Action<bool>? aCallback)
    {
        if (IsValid) Instance.StartRoutine(Instance.StateLoadCameraClips(control, aShortName, aCallback));
        else aCallback?.Invoke(false);
    }

    /// <param name="otherWinAnimation">the clip that goes with the hero's other pose, if it has one</param>
    public static void LoadHeroResultCameraAnimation(string aShortName, bool otherWinAnimation, Action<AnimationClip?> callback)
    {
        // Ordered by preference. For "ab" these are ab_result_other, ab_result and common_result;
        // without the other pose, names[1..] drops the first.
        string[] names = [$"{aShortName}_result_other", $"{aShortName}_result", $"{CommonCameraKey}_result"];
        if (IsValid) Instance.StartRoutine(Instance.StateLoadFirstClip(otherWinAnimation ? names : names[1..], callback));
        else callback(null);
    }

    /// <summary>Loads what the hero's cards show, as far as no package has brought it yet.</summary>
    public static IEnumerator LoadSkillEffect(structure.BattleDeckInfo? deckInfo, KyBattleHeroControl heroControl,
        KyBattleHeroAnimation? heroAnimation)
    {
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM && IsValid; slot++)
        {
            // Empty slots and cards without a skill record are passed over.
            if (heroControl.BattlePlayer.GetCardReal(slot)?.MdCardSkillRecordLink is not { } record) continue;
            List<string> names = KyBattleRequiredEffect.Get(record);
            foreach (string name in names) yield return Instance.StateLoadSingleEffect(name);
            // Has to follow the loads, since CopyAhead skips names that have no template yet.
            Instance.CopyAhead(names, SparesOfCards);
        }
    }

    private static void LoadCutInPictures(KyBattlePlayer player, PendingLoads loads)
    {
        // Nothing is begun without the holder, so the hero's wait is not held up.
        if (!KyBattleGuiResourceHolder.IsValid) return;
        foreach (HeroCutInType type in Enum.GetValues<HeroCutInType>())
        {
            Action done = loads.Begin();
            int costumeNo = player.m_playerInfoLink!.heroInfo!.costumeNo;
            string path = KyBattleGuiResourceHolder.GetCutInSpritePath(type, player.GetHeroShortcutName(), costumeNo, player.m_id);
            // The picture is ignored here; its arrival only lowers the count that StateFinishHero
            // waits on.
            KyBattleGuiResourceHolder.GetCutInSprite(path, _ => done());
        }
    }

    private IEnumerator StateLoadSingleEffect(string name)
    {
        string path = $"Fx/fx_{CardEffects}_pack/{name}";
        // Effects that a package has brought are here already. A name without an asset item is
        // passed over in silence; CreateEffect reports it once it is asked for.
        if (m_effectTemplates.ContainsKey(name) || YbAssetBundleLoaderEx.Instance.GetAssetItem(path) is null) yield break;
        yield return Await(YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>(path, true), template =>
        {
            if (template != null) m_effectTemplates[name] = template;
        });
    }

    private IEnumerator StateLoadCardImages(KyBattlePlayer player)
    {
        for (int slot = 0; slot < KyGameDefine.CARD_DECK_SLOT_NUM; slot++)
        {
            // Cards with the same file share one image: the key is card.file, although the path is
            // found by the card's id.
            if (player.GetCardReal(slot)?.MdCardRecordLink is not { } card || m_cardImages.ContainsKey(card.file)) continue;
            string path = KyMasterDataCard.Instance.GetSkillCardFileById(card.id);
            yield return Await(YbAssetBundleLoaderEx.LoadAssetAsObservable<Texture2D>(path, true), image =>
            {
                if (image != null) m_cardImages[card.file] = image;
            });
        }
    }

    private IEnumerator StateLoadCameraClips(KyBattleHeroControl control, string shortName, Action<bool>? callback)
    {
        // The view gets the replacer before OwnClips is read, because its load data decides whose
        // clips are fetched. Without such data it is the hero's short name alone.
        control.View.UseClips(FindReplacer(control));
        List<string> owners = control.View.OwnClips is { } replacer && replacer.HasLoadData()
            ? replacer.GetLoadDataList() : [shortName];
        // The common clips are fetched as well, since GetHeroCameraAnimation falls back on them.
        // With one owner that makes 2 names by 3 cameras, so 6 keys; those already found are
        // skipped.
        foreach (string owner in owners.Append(CommonCameraKey))
        {
            for (int index = 0; index < s_animatedCameras.Length; index++)
            {
                string key = HeroCameraAnimationReplacer.GetAnimationCameraKey(owner, index);
                if (m_cameraClips.ContainsKey(key)) continue;
                yield return StateLoadFirstClip([$"{key}_special"], clip =>
                {
                    if (clip != null) m_cameraClips[key] = clip;
                });
            }
        }
        callback?.Invoke(owners.Exists(m_cameraClips.ContainsKey));
    }

    private static HeroCameraAnimationReplacer? FindReplacer(KyBattleHeroControl control)
    {
        // A replacer component on the model wins over the one in the animation's parameters.
        var onModel = control.GetComponentInChildren<KyBattleHeroCameraAnimationReplacer>();
        if (onModel != null && onModel.heroCameraAnimationReplacer is { } replacer) return replacer;
        var animation = control.GetComponentInChildren<KyBattleHeroAnimation>();
        return animation != null && animation.m_parameter != null ? animation.m_parameter.m_cameraAnimationReplacer : null;
    }

    /// <summary>The first of the camera clips that exists.</summary>
    private IEnumerator StateLoadFirstClip(string[] names, Action<AnimationClip?> take)
    {
        AnimationClip? clip = null;
        // Looks for an asset item without loading anything, and stops at the first name that has
        // one. If that clip then fails to load, the later names are not tried and take gets null.
        string? path = names.Select(static name => $"Camera/ch_cam_anim_{name}")
            .FirstOrDefault(static path => YbAssetBundleLoaderEx.Instance.GetAssetItem(path) is not null);
        if (path is not null)
            yield return Await(YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>(path, true), loaded => clip = loaded);
        take(clip);
    }
}
