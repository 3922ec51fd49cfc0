using Main.Abatar.CardGacha;
using Main.CacheData;

namespace Main.World;

/// <summary>Moves the large card out of the way of what a card that can be recycled shows besides.</summary>
public sealed class FxCardPositionFixer : Component
{
    [TemplateField(Required = true)] public PositionTween tweenPos = null!;
    [TemplateField(Required = true)] public RectTransform reinforceEffect = null!;
    public Vector3 from, movement, offsetMovement;
    public Vector2 basePosition, fixedPosition;

    public void FixTweener(int cardId) => (tweenPos.From, tweenPos.To) = (from, Settle(cardId));

    /// <summary>At the end of the way, at once.</summary>
    public void FixPosition(int cardId) => ((RectTransform)tweenPos.Transform).AnchoredPosition = Settle(cardId).AsVector2();

    /// <summary>Places the effect, and tells where the card's way ends.</summary>
    private Vector3 Settle(int cardId)
    {
        structure.CardInfo card = ObservableUserData.Card.Get(cardId) ?? new() { cardId = cardId };
        bool isRecycled = CardInfoView.IsTargetOfRecycleUR(card);
        reinforceEffect.AnchoredPosition = isRecycled ? fixedPosition : basePosition;
        return (isRecycled ? offsetMovement : from) + movement;
    }
}
