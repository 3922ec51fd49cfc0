namespace Vandrix;

/// <summary>Keeps the nearest of the objects that it is offered; of equally near ones the first.</summary>
internal struct Nearest()
{
    public KyBattleObject? Found { get; private set; }
    public float Distance { get; private set; } = float.MaxValue;

    /// <param name="distance">none: it cannot be reached</param>
    public void Offer(KyBattleObject candidate, float? distance)
    {
        if (distance < Distance) (Found, Distance) = (candidate, distance.Value);
    }
}
