/*
 * Checks that a CardIcon keeps and hands out the card it was given even when the master data has
 * no record of it. The only record loaded is the fail-safe one, so id 777 cannot be found there.
 * The icon is put together by hand, and taps are raised on its button and watched through OnClick,
 * first without a card and then with one.
 */
using Main.Common;

namespace Game.Tests;

public sealed class CardPanelTests
{
    [Test]
    public void Card_that_this_client_does_not_know_is_shown_as_another_and_stays_what_it_is()
    {
        using var stage = new TableStage();
        TableStage.Ready<KyMasterDataCard, KyMasterDataCardList, KyMasterDataCardRecord>(new KyMasterDataCardRecord { id = KyMasterDataCard.FAIL_SAFE_CARD_ID });
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(GraphicRaycaster));
        T Add<T>(Transform parent) where T : Component
        {
            var made = new SceneObject(typeof(T).Name, typeof(RectTransform));
            made.Transform.SetParent(parent, keepWorldPlacement: false);
            return made.AddComponent<T>();
        }

        CardIcon icon = Add<CardIcon>(canvas.Transform);
        var button = icon.SceneObject.AddComponent<Button>();
        (icon.imgCard, icon.imgRarity, icon.txtLevel) =
            (Add<Image>(icon.Transform), Add<Image>(icon.Transform), Add<TextLabel>(icon.Transform));
        icon.txtLimitBreak = Add<TextLabel>(Add<Image>(icon.Transform).Transform);
        stage.Step();
        structure.CardInfo? tapped = null;
        icon.OnClick.Subscribe(card => tapped = card);
        button.Click.Raise();
        Assert.That(tapped, Is.Null, "there is no card yet");

        var card = new structure.CardInfo { cardId = 777, limitBreak = 2 };
        icon.SetData(card);
        button.Click.Raise();
        // The tap must give back the card with its own id 777, not the id of the fail-safe record.
        Assert.That((card.cardId, tapped), Is.EqualTo((777, card)));
        Assert.That((icon.txtLimitBreak.Text, icon.txtLimitBreak.Transform.Parent!.SceneObject.ActiveSelf), Is.EqualTo(("2", true)));
        // This card sets no limit break, so the image around the label is hidden, not just the
        // text.
        icon.SetData(new structure.CardInfo { cardId = 777 });
        Assert.That(icon.txtLimitBreak.Transform.Parent!.SceneObject.ActiveSelf, Is.False);
    }
}
