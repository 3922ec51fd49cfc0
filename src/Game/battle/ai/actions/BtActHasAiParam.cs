namespace Vandrix;

/// <summary>An action on the hero that the tree plays. Without a hero it fails and changes nothing.</summary>
public abstract class BtActHasAiParam : ActionTask
{
    public SharedBtVarBattleAiParam? BattleAiParamLink;

    protected KyBattleHeroControl _heroControl => BattleAiParamLink!.BattleHeroControl();
    protected KyBattleHero _hero => BattleAiParamLink!.BattleHero();
    protected KyBattlePlayer _battlePlayer => _heroControl.BattlePlayer;
    protected EGroupId _groupId => BattleAiParamLink!.GroupId();
    protected KyBattleObject? _targetObj => BattleAiParamLink!.TargetObj();
    protected bool _isOwner => BattleAiParamLink!.IsOwner();
    protected Surroundings Around { get => field.Of(_heroControl); } = new();

    public sealed override TaskResult OnUpdate() => _isValid() ? Act() : TaskResult.Failure;

    public override void OnReset() => BattleAiParamLink = null;

    protected abstract TaskResult Act();

    protected bool _isValid() => BattleAiParamLink?.IsValid() == true;

    protected static bool IsValidTarget(KyBattleObject? targetObject) =>
        targetObject != null && targetObject.Hp > 0 && !targetObject.IsInvisible();

    /// <summary>Refuses in the middle of a card skill, and what is invisible. Without a target the hero stays where it is.</summary>
    protected bool _setTarget(KyBattleObject? aTarget)
    {
        if (_hero.IsSkillAttacking() || (aTarget != null && aTarget.IsInvisible())) return false;
        Transform place = aTarget == null ? _hero.Transform : aTarget.Transform;
        BattleAiParamLink!.Value!.SetTarget(place.Position, aTarget, _heroControl.IsInputDash);
        return true;
    }

    protected void _equipCard(int aSlotNo)
    {
        if (_hero.IsSkillDisabledDebuff || _hero.IsStanDebuff) return;
        if (_isOwner)
        {
            KyBattleDeckCardManager.EquipCard(aSlotNo);
            return;
        }
        if (_battlePlayer.EquipCard(aSlotNo)) KyBattleController.NotifyChangeEquipCardPlayer(_heroControl, aSlotNo);
    }
}
