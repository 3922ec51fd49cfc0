namespace Main.Abatar.CardGacha;

/// <summary>A row of the cards that can be had in exchange.</summary>
public sealed class CardSelectionComponent : Component
{
    public Account.DeckEdit.TweenScaleWithParentRect spacer = null!;

    public Account.DeckEdit.TweenScaleWithParentRect Spacer => spacer;
}
