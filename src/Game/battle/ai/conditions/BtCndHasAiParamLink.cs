namespace Vandrix;

/// <summary>A question about the hero that the tree plays, or about what is around it. Without a hero the answer is no.</summary>
public abstract class BtCndHasAiParamLink : ConditionTask
{
    public SharedBtVarBattleAiParam? BattleAiParamLink;

    protected KyBattleHeroControl _heroControl => BattleAiParamLink!.BattleHeroControl();
    protected KyBattleHero _hero => BattleAiParamLink!.BattleHero();
    protected KyBattlePlayer _battlePlayer => _heroControl.BattlePlayer;
    protected EGroupId _groupId => BattleAiParamLink!.GroupId();
    protected KyBattleObject? _targetObj => BattleAiParamLink!.TargetObj();
    protected bool _isOwner => BattleAiParamLink!.IsOwner();
    protected Surroundings Around { get => field.Of(_heroControl); } = new();

    public sealed override TaskResult OnUpdate() => Result(_isValid() && Holds());

    public override void OnReset() => BattleAiParamLink = null;

    protected abstract bool Holds();

    protected bool _isValid() => BattleAiParamLink?.IsValid() == true;

    protected static bool _isInStageLand(KyBattleObject? aObj, EStageLandId aStageLandId)
    {
        KyStageLand? land = KyBattleController.GetLandPoint((int)aStageLandId);
        return aObj != null && land != null && land.IsIn(aObj);
    }

    protected bool _isInStageLandRangeHero(EStageLandId aStageLandId, float aRange, bool aIsGroupIdReverse)
    {
        KyStageLand? land = KyBattleController.GetLandPoint((int)aStageLandId);
        return land != null && KyBattleUtility.IsInRangeHero(land.Transform.Position, aRange, _groupId, aIsGroupIdReverse);
    }
}

/// <summary>A question that the tree asks on behalf of a group, as a rule the hero's own.</summary>
public abstract class GroupCondition : BtCndHasAiParamLink
{
    public SharedInt GroupId = null!;

    protected EGroupId Friends => GroupId.Group();
    protected EGroupId Enemies => Friends.Opposing();
}

/// <summary>A question about what lies within a range, in world units.</summary>
public abstract class RangeCondition : BtCndHasAiParamLink
{
    public SharedFloat Range = null!;
}

/// <summary>A question on behalf of a group about what lies within a range.</summary>
public abstract class GroupRangeCondition : GroupCondition
{
    public SharedFloat Range = null!;
}
