namespace Vandrix;

/// <summary>Chooses what the hero goes for. Fails when there is nothing to choose, or the hero cannot take a new target now.</summary>
public abstract class TargetAction : BtActHasAiParam
{
    protected abstract KyBattleObject? Choose();

    protected sealed override TaskResult Act()
    {
        KyBattleObject? choice = Choose();
        return Result(choice != null && _setTarget(choice));
    }
}
