namespace Vandrix;

/// <summary>The builder's camera: who looks round lays no row of pieces any more.</summary>
public sealed class KyStageMakerPlayerCamera : KyPlayerCamera
{
    public override void OnDragging(PointerEvent e)
    {
        if (CanDrag() && KyStageMakerActiveStageItem.IsValid) KyStageMakerActiveStageItem.Instance.OnHeroTurn();
        base.OnDragging(e);
    }
}
