namespace Vandrix;

/// <summary>The blackboard of one hero's tree: how its tasks reach the hero.</summary>
public sealed class BtVarBattleAiParam
{
    public KyBattleHeroControl? BattleHeroControlLink { get; set; }

    /// <summary>A target that only the setters keep; the one that the hero goes for is its control's.</summary>
    public KyBattleObject? TargetBattleObjectLink { get; set; }

    public bool IsValid() =>
        BattleHeroControlLink != null && BattleHeroControlLink.Hero != null && BattleHeroControlLink.BattlePlayer != null;

    public bool IsOwner() => BattleHeroControlLink != null && BattleHeroControlLink.BattlePlayer?.IsOwner() == true;

    public void Clear()
    {
        BattleHeroControlLink = null;
        TargetBattleObjectLink = null;
    }

    public KyStageLand? GetLandPointRandom(EGroupId aGroupId) =>
        BattleHeroControlLink == null ? null : KyBattleUtility.GetStageLandRandom(aGroupId, false);

    public KyStageLand? GetLandPointNearest(EGroupId aGroupId) =>
        BattleHeroControlLink == null ? null : KyBattleUtility.GetStageLandNearest(BattleHeroControlLink.Hero, aGroupId, false);

    /// <summary>The player's own hero also shows it on the target ring.</summary>
    public void SetTarget(Vector3 aPosition, KyBattleObject? aTarget, bool aIsDash)
    {
        BattleHeroControlLink!.SetTarget(aPosition, aTarget, aIsDash, false);
        if (IsOwner()) KyBattleController.SetVandrixTarget(BattleHeroControlLink, aTarget);
    }
}
