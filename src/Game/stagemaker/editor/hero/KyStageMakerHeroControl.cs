namespace Vandrix;

/// <summary>The hero who builds.</summary>
public sealed partial class KyStageMakerHeroControl : KyBattleHeroControl
{
    /// <summary>Half a metre up and one ahead.</summary>
    [NotInTemplate] public SceneObject FrontObject = null!;

    // In the model: hidden while a piece is carried, and what carries it.
    [NotInTemplate] public Transform TransformSword = null!, TransformRightHand = null!;

    public void SetVisible(bool isVisible) => throw new NotSupportedException();
}
