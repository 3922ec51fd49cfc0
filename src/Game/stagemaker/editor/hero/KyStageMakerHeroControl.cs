namespace Vandrix;

/// <summary>The hero who builds.</summary>
public sealed partial class KyStageMakerHeroControl : KyBattleHeroControl
{
    public void SetVisible(bool isVisible) => throw new NotSupportedException();
}
