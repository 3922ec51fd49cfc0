namespace Vandrix;

/// <summary>An action that knows the blackboard and checks it in its own way.</summary>
public abstract class LinkedAction : ActionTask
{
    public SharedBtVarBattleAiParam? BattleAiParamLink;

    public override void OnReset() => BattleAiParamLink = null;
}
