/*
 * Builds MltAction messages through one family of overloads that all end in the private Action
 * method. Each overload passes on just its own parameters by name, and Action's defaults fill the
 * rest: zero for numbers, no record for a target or a place. A target comes either as a
 * TARGET_TYPE and an id in front, turned into a record by CreateTargetId, or as plain ints at the
 * end, by way of Target. Nothing is sent from here; the caller gets a new message each time.
 */
using battle;

namespace Vandrix;

// The builders of action messages. Each sets the fields that its parameters name; p1 to p3 and i1 to i3 are the free values.
public static partial class KyNetworkUtility
{
    public static MltAction CreateMltAction(ACTION_ID actionId) => Action(actionId);
    /// <summary>
    /// The type of the second argument picks the field: 5 lands here as subId, while 5f goes to the
    /// overload with p1. Changing a variable from int to float therefore changes the message
    /// without a compile error.
    /// </summary>
    public static MltAction CreateMltAction(ACTION_ID actionId, int subId) => Action(actionId, subId: subId);

    /// <summary>
    /// Three ints after the action mean subId, i1 and i2, whereas three floats mean p1 to p3.
    /// </summary>
    public static MltAction CreateMltAction(ACTION_ID actionId, int subId, int i1, int i2) =>
        Action(actionId, subId: subId, i1: i1, i2: i2);

    public static MltAction CreateMltAction(
        ACTION_ID actionId, int subId, Vector3 from, Vector3 to, float p1, int i1, int targetId, int targetType) =>
        Action(actionId, subId: subId, from: from, to: to, p1: p1, i1: i1, target: Target(targetType, targetId));

    /// <summary>
    /// Has as many parameters as the overload that takes attackerId. After p1, the values 2f, 3f,
    /// 4, 5 come here as p2, p3, targetId and targetType; 2, 3, 4, 5 go there as i1, i2, i3 and
    /// attackerId.
    /// </summary>
    public static MltAction CreateMltAction(ACTION_ID actionId, int subId, Vector3 from, Vector3 to, float p1, float p2, float p3,
        int targetId, int targetType) =>
        Action(actionId, subId: subId, from: from, to: to, p1: p1, p2: p2, p3: p3, target: Target(targetType, targetId));

    public static MltAction CreateMltAction(ACTION_ID actionId, int subId, float p1, int i1, int targetId, int targetType) =>
        Action(actionId, subId: subId, p1: p1, i1: i1, target: Target(targetType, targetId));

    /// <summary>
    /// Two ints are a target, id first: 7 and 2 give id 7 and type 2, with subId left at 0.
    /// </summary>
    public static MltAction CreateMltAction(ACTION_ID actionId, int targetId, int targetType) =>
        Action(actionId, target: Target(targetType, targetId));

    public static MltAction CreateMltAction(TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, Vector3 from, Vector3 to) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), from: from, to: to);

    public static MltAction CreateMltAction(TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, int subId, Vector3 from, Vector3 to) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), subId: subId, from: from, to: to);

    public static MltAction CreateMltAction(TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, int subId, Vector3 from,
        Vector3 to, float p1, float p2, float p3) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), subId: subId, from: from, to: to, p1: p1, p2: p2, p3: p3);

    public static MltAction CreateMltAction(TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, Vector3 from, Vector3 to, float p1) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), from: from, to: to, p1: p1);

    public static MltAction CreateMltAction(
        TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, Vector3 from, Vector3 to, float p1, float p2) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), from: from, to: to, p1: p1, p2: p2);

    public static MltAction CreateMltAction(TARGET_TYPE aTargetType, int aTargetId, ACTION_ID actionId, Vector3 from, Vector3 to,
        float p1, float p2, float p3) =>
        Action(actionId, target: CreateTargetId(aTargetType, aTargetId), from: from, to: to, p1: p1, p2: p2, p3: p3);

    /// <summary>
    /// Leaves the message's id null, unlike a target of type NONE, which is a record.
    /// </summary>
    public static MltAction CreateMltAction(ACTION_ID actionId, Vector3 from, Vector3 to) => Action(actionId, from: from, to: to);

    public static MltAction CreateMltAction(ACTION_ID actionId, Vector3 from, Vector3 to, float p1) =>
        Action(actionId, from: from, to: to, p1: p1);

    public static MltAction CreateMltAction(ACTION_ID actionId, Vector3 from, Vector3 to, float p1, float p2) =>
        Action(actionId, from: from, to: to, p1: p1, p2: p2);

    public static MltAction CreateMltAction(ACTION_ID actionId, Vector3 from, Vector3 to, float p1, float p2, float p3) =>
        Action(actionId, from: from, to: to, p1: p1, p2: p2, p3: p3);

    public static MltAction CreateMltAction(ACTION_ID actionId, float p1) => Action(actionId, p1: p1);
    public static MltAction CreateMltAction(ACTION_ID actionId, float p1, float p2) => Action(actionId, p1: p1, p2: p2);
    public static MltAction CreateMltAction(ACTION_ID actionId, float p1, float p2, float p3) => Action(actionId, p1: p1, p2: p2, p3: p3);

    public static MltAction CreateMltAction(
        ACTION_ID actionId, float p1, float p2, float p3, int i1, int i2, int i3, int targetId, int targetType) =>
        Action(actionId, p1: p1, p2: p2, p3: p3, i1: i1, i2: i2, i3: i3, target: Target(targetType, targetId));

    /// <summary>
    /// Has no parameter for the type, so the target record carries attackerId with type 0.
    /// </summary>
    public static MltAction CreateMltAction(
        ACTION_ID actionId, int subId, Vector3 from, Vector3 to, float p1, int i1, int i2, int i3, int attackerId) =>
        Action(actionId, subId: subId, from: from, to: to, p1: p1, i1: i1, i2: i2, i3: i3, target: Target(0, attackerId));

    /// <summary>
    /// Takes the type first, while the public overloads take targetId first; both are ints, so the
    /// compiler would not notice a swap.
    /// </summary>
    private static structure.Target Target(int type, int id) => new() { type = type, id = id };

    /// <summary>
    /// A place that was not given stays null instead of becoming a record of zeros; ToVector3 reads
    /// both as a zero vector. Callers name their arguments because the optional numbers are alike
    /// in type and would shift unnoticed.
    /// </summary>
    private static MltAction Action(ACTION_ID actionId, structure.Target? target = null, int subId = 0, Vector3? from = null,
        Vector3? to = null, float p1 = 0, float p2 = 0, float p3 = 0, int i1 = 0, int i2 = 0, int i3 = 0) => new()
        {
            id = target,
            actionId = (int)actionId,
            subId = subId,
            from = from?.ToPosition(),
            to = to?.ToPosition(),
            actionParam1 = p1,
            actionParam2 = p2,
            actionParam3 = p3,
            iActionParam1 = i1,
            iActionParam2 = i2,
            iActionParam3 = i3,
        };
}
