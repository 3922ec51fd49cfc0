namespace Vandrix;

/// <summary>An action that is handed those effects of its hero's clips which name its code.</summary>
public interface IEffectAdjustingAction
{
    MASTER_CARD_ID ActionCode { get; }

    void AdjustEffect(SceneObject go);
}
