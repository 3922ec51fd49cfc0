/*
 * Decides which of the hero's effect objects can be seen. UpdateState packs what the animator
 * reports into a Motion and, when it differs from the last one or the call is forced, passes it to
 * Activate, which asks IsWanted about each effect and then calls Show or Hide. Effects bound to
 * meshes are skipped there and switched by OnChangeMesh instead. An effect that updates in the
 * background is hidden through its renderers' layers; the others go through their timer or their
 * active flag.
 */
namespace Vandrix;

// Which of the effects show.
public sealed partial class KyBattleFxUniqueHeroEffect
{
    private readonly List<Renderer> m_renderers = [];
    private Motion m_lastMotion;

    public void OnChangeMesh(string meshName)
    {
        foreach (EffectWrapper effect in Effects)
        {
            if (effect.EffectObject == null || effect.DisplayOnlyForSpecificMeshes.Length == 0) continue;
            if (Array.IndexOf(effect.DisplayOnlyForSpecificMeshes, meshName) >= 0) Show(effect, effect.EffectObject);
            else Hide(effect, effect.EffectObject);
        }
    }

    private void UpdateState(bool isForce)
    {
        if (heroAnimatorHolder is not { } holder) return;
        // The name is read only when some effect lists motion names; otherwise it stays null and a
        // change of clip alone does not count as a new motion.
        string? clipName = hasMotionNameConditionCache ? holder.GetCurrentClipName() : null;
        var motion =
            new Motion(holder.GetStateTagHash(), holder.GetStateHash(), holder.IsDamaging(), clipName, holder.GetAnimatorEnabled());
        // Motion holds nothing about buffs, so the buff events must force their way past this
        // comparison.
        if (!isForce && motion == m_lastMotion) return;
        Activate(motion);
        m_lastMotion = motion;
    }

    private void Activate(Motion motion)
    {
        foreach (EffectWrapper effect in Effects)
        {
            if (effect.EffectObject == null || effect.DisplayOnlyForSpecificMeshes.Length > 0) continue;
            if (IsWanted(effect, motion) && motion.IsAnimatorEnabled) Show(effect, effect.EffectObject);
            else Hide(effect, effect.EffectObject);
        }
    }

    private bool IsWanted(EffectWrapper effect, Motion motion)
    {
        // Exclusive turns the selection round: selected and exclusive are both true, hence equal,
        // and the effect is refused; not selected but exclusive goes on to the next tests.
        if (effect.IsSelected(motion.TagHash, motion.StateHash, motion.ClipName) == effect.IsExclusive) return false;
        if (heroWorkHolder != null && effect.NeedsWork && !HasWork(effect, heroWorkHolder)) return false;
        if (effect.DamageBehaviorType == (motion.IsDamaging ? DamageBehavior.NonDamaged : DamageBehavior.Damaged)) return false;
        if (effect.VisibilityType == Visibility.All) return true;
        return KyBattleController.IsManualPlayer(heroWorkHolder) == (effect.VisibilityType == Visibility.ManualPlayerOnly);
    }

    private static bool HasWork(EffectWrapper effect, KyBattleHero hero)
    {
        foreach (KyBattleObjectBuffDebuff buff in hero.GetBuffDebuffList())
        {
            if (!effect.IsWork(buff)) continue;
            // The first matching buff decides. With an inactive timer, the buff already noted does
            // not bring the effect back, but another one does: after buff 7, a second look at 7
            // gives false and buff 8 gives true.
            bool hasRunOut = effect.destroyTimer != null && !effect.destroyTimer.IsActive;
            bool isNew = buff.Id != effect.currentDisplayingBuffId;
            effect.currentDisplayingBuffId = buff.Id;
            return !hasRunOut || isNew;
        }
        return false;
    }

    private void Show(EffectWrapper effect, SceneObject shown)
    {
        if (effect.UpdateBackground)
            foreach (Renderer renderer in RenderersOf(shown)) renderer.SceneObject.GetOrAddComponent<LayerControl>().UnregisterAll(this);
        // Background effects leave here because undoing their layer registration above has already
        // shown them.
        if (shown.SendPlayIn(reset: false) || effect.UpdateBackground || shown.ActiveSelf) return;
        if (effect.IsSkipWhenRespawn && heroWorkHolder != null && (heroWorkHolder.IsRespawning() || heroWorkHolder.IsDeading())) return;
        if (effect.destroyTimer != null) effect.destroyTimer.Resume();
        else shown.SetActive(true);
    }

    private void Hide(EffectWrapper effect, SceneObject shown)
    {
        if (shown.SendPlayOut(reset: false)) return;
        if (effect.UpdateBackground) MoveOutOfSight(shown);
        else if (!shown.ActiveSelf) return;
        else if (effect.destroyTimer != null) effect.destroyTimer.Suspend();
        else shown.SetActive(false);
    }

    private void MoveOutOfSight(SceneObject shown)
    {
        foreach (Renderer renderer in RenderersOf(shown))
        {
            var layer = renderer.SceneObject.GetOrAddComponent<LayerControl>();
            layer.TargetLayer = LayerId.HideArea;
            layer.Register(this, exclusion: true);
        }
    }

    /// <summary>
    /// The one list is refilled by each call, so a result must be used up before the next call.
    /// </summary>
    private List<Renderer> RenderersOf(SceneObject shown)
    {
        m_renderers.Clear();
        shown.GetComponentsInChildren(m_renderers, includeInactive: true);
        return m_renderers;
    }

    /// <summary>All of the hero's animator that decides.</summary>
    private readonly record struct Motion(int TagHash, int StateHash, bool IsDamaging, string? ClipName, bool IsAnimatorEnabled);
}
