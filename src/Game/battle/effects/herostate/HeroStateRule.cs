namespace Vandrix;

/// <summary>Something that is on while a hero's animator is in certain states.</summary>
public abstract class HeroStateRule
{
    public string[] AnimationTagNames = [], AnimationNames = [];

    /// <summary>It is on everywhere but in the named states.</summary>
    public bool IsExclusive;

    private int[] AnimationTagHashes = [], AnimationHashes = [];

    public bool IsActivated { get; private set; }

    internal void HashNames()
    {
        AnimationTagHashes = HashesOf(AnimationTagNames);
        AnimationHashes = HashesOf(AnimationNames);
    }

    internal bool IsWanted(in HeroMoment moment) => moment.IsAnimatorEnabled
        && (AnimationTagHashes.AsSpan().Contains(moment.TagHash) || AnimationHashes.AsSpan().Contains(moment.StateHash)) != IsExclusive;

    internal void Switch(bool isOn)
    {
        if (isOn == IsActivated) return;
        IsActivated = isOn;
        if (isOn) OnActivated();
        else OnDeactivated();
    }

    protected abstract void OnActivated();
    protected abstract void OnDeactivated();

    private static int[] HashesOf(string[] names) => [.. names.Where(static name => name.Length > 0).Select(Animator.StringToHash)];
}

/// <summary>All of a hero that decides about its rules.</summary>
internal readonly record struct HeroMoment(int TagHash, int StateHash, bool IsDamaging, bool IsAnimatorEnabled, bool IsDeadReserved)
{
    /// <param name="hero">none outside battles</param>
    public static HeroMoment Of(IAnimatorHolder holder, KyBattleHero? hero) => new(
        holder.GetStateTagHash(), holder.GetStateHash(), holder.IsDamaging(), holder.GetAnimatorEnabled(),
        hero != null && (hero.IsDeadReserve() || hero.IsHpZero()));
}
