using Main.Common;

namespace Main.Account.DeckEdit;

/// <summary>While this screen is shown, the large card of the stage comes to the front.</summary>
public sealed class MenuCardView : MainContentView
{
    /// <summary>None: that of the scene.</summary>
    public World.CardImageControl? cardImage;

    private World.CardImageControl CardImage => cardImage != null ? cardImage : World.CardImageControl.Instance;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        CardImage.BackToFront();
        return base.BeforeDisplay(preview);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        if (preview == null) CardImage.Hide(1);
        else CardImage.FrontToBack();
        return base.OnBackButton(preview);
    }
}
