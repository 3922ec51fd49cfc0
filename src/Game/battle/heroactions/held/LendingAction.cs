namespace Vandrix;

/// <summary>Lends a work to those who are in range when the hold begins, until it ends.</summary>
public abstract class LendingAction(KyHeroActionWork work) : HeldHeroAction
{
    private readonly List<KyBattleObject> targets = [];

    protected override void StartInternal()
    {
        targets.AddRange(GetAffectObjects());
        foreach (KyBattleObject target in targets) target.m_heroActionWorks.Add(work);
        CountHold();
    }

    protected sealed override void UpdateInternal(float elapsedTime) { }

    protected override void CancelInternal()
    {
        base.CancelInternal();
        RemoveWorks();
    }

    private void RemoveWorks()
    {
        foreach (KyBattleObject target in targets) target.m_heroActionWorks.Remove(work);
        targets.Clear();
    }
}
