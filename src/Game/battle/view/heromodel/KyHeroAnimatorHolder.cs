/*
 * Answers from the Animator that CreationStep finds on the same object. Where there is none, the
 * state queries give 0, null or false instead of failing, so effects need no check of their own.
 */
namespace Vandrix;

/// <summary>Tells effects the state of a model's animator where the model belongs to no hero in battle.</summary>
public sealed class KyHeroAnimatorHolder : Component, IAnimatorHolder
{
    public int groupId = (int)EGroupId.Blue, groupColorId = (int)EGroupId.Blue;

    private Animator? animatorCache;

    public int GroupId { get => groupId; set => groupId = value; }
    public int GroupColorId { get => groupColorId; set => groupColorId = value; }

    public int GetStateHash() => animatorCache == null ? 0 : animatorCache.GetShownState().ShortNameHash;
    public int GetStateTagHash() => animatorCache == null ? 0 : animatorCache.GetShownState().TagHash;
    /// <summary>
    /// No hero in battle stands behind this model, so there is no damage to report.
    /// </summary>
    public bool IsDamaging() => false;
    public string? GetCurrentClipName() => animatorCache == null ? null : animatorCache.GetMostWeightedClipName();
    public bool GetAnimatorEnabled() => animatorCache != null && animatorCache.Enabled;

    protected override void CreationStep() => animatorCache = GetComponent<Animator>();
}
