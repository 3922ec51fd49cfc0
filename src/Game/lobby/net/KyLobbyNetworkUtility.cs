/*
 * Translates between the game's values and the message types of the lounge's datagrams: vectors to
 * positions and back, targets, and whole actions. CreateUdpAction builds on the other converters,
 * and each call makes a new record.
 */
using battle;
using lobbybattle;

namespace Vandrix;

/// <summary>Builds what the lounge's datagrams carry.</summary>
public static partial class KyLobbyNetworkUtility
{
    public static common.Position ConvertVectorToPosition(Vector3 aPos) => new() { x = aPos.X, y = aPos.Y, z = aPos.Z };
    /// <summary>
    /// A missing position reads as the origin, so an action sent without a start cannot be told
    /// from one that starts at (0, 0, 0).
    /// </summary>
    public static Vector3 ConvertPositionToVector(common.Position? position) =>
        position is null ? Vector3.Zero : new Vector3(position.x, position.y, position.z);

    /// <summary>
    /// CreateUdpAction leaves the target out only when id and type are both 0; id 0 with type 2
    /// still makes one.
    /// </summary>
    public static common.Target CreateTargetId(TARGET_TYPE aTargetType, int aTargetId) => new() { type = (int)aTargetType, id = aTargetId };

    /// <summary>Sets the fields that are named. p1 to p3 and i1 are the free values.</summary>
    public static UdpAction CreateUdpAction(ACTION_ID aActionId, int targetId = 0, int targetType = 0, int subId = 0, Vector3? from = null,
        Vector3? to = null, float p1 = 0, float p2 = 0, float p3 = 0, int i1 = 0) => new()
        {
            actionId = (int)aActionId,
            id = targetId == 0 && targetType == 0 ? null : CreateTargetId((TARGET_TYPE)targetType, targetId),
            subId = subId,
            from = from is { } start ? ConvertVectorToPosition(start) : null,
            to = to is { } end ? ConvertVectorToPosition(end) : null,
            actionParam1 = p1,
            actionParam2 = p2,
            actionParam3 = p3,
            iActionParam1 = i1,
        };
}
