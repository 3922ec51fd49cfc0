namespace Vandrix;

/// <summary>Lets lights dance around a card's user.</summary>
public sealed class KyBattleSkillFoxFire : Component
{
    public void ShowMaskModel() => throw new NotSupportedException();
}
