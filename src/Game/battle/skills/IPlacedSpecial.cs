namespace Vandrix;

/// <summary>A special that happens somewhere else than at its hero. The owner decides where, and its copies are told the point.</summary>
public interface IPlacedSpecial
{
    Vector3 Place(KyBattleObject? target, out bool isAtTarget);
    void PlaceAsOwnerDid(Vector3 point, bool isAtTarget);
}
