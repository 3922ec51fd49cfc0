namespace Vandrix;

/// <summary>Remembers where its hero's hatch comes out, and takes her there.</summary>
public sealed class KyBattleSkillTeleportDoor : Component
{
    private KyBattleHeroControl owner = null!;

    public Vector3 DoorPos { get; private set; }

    /// <summary>It comes out beside a friend, not where it goes in.</summary>
    public bool IsHasTarget { get; private set; }

    public void Setup(KyBattleHeroControl ctrl) => owner = ctrl;

    public void CreateTeleportDoor(Vector3 pos, bool hastarget)
    {
        DoorPos = pos;
        IsHasTarget = hastarget;
    }

    public void ExecuteTeleport() => owner.Warp(DoorPos, updateTargetPosition: false, isResetMove: true);
}
