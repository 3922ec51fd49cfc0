/*
 * Decides whether a piece may be put, or an eraser used, where it now stands. canPut goes from the
 * cheap tests (records, range, cost, number) to the physical ones, and the first refusal ends it.
 * The physical tests share one Space, the piece's box moved to its cell: CheckOverlap either
 * settles the matter or returns null, and then CheckContact looks for support or neighbours.
 * Nothing here changes the stage; cost, counts and pieces are read from the manager's other half.
 */
using static Vandrix.KyStageMakerErrorDefine;

namespace Vandrix;

// Where pieces may be put.
public sealed partial class KyStageMakerBuildManager
{
    /// <summary>
    /// Gap is added to or taken from a whole side, so each face moves by 0.005.
    /// ConnectorReachSquared is compared with a squared distance: connectors join when they are
    /// less than 0.2 apart.
    /// </summary>
    private const float Gap = 0.01f, ConnectorReachSquared = 0.04f, SupportHalfHeight = 0.49f;

    /// <summary>A piece with others in it is judged by itself alone.</summary>
    public PutErrorType canPut(KyStageMakerStageItemBase stageItem)
    {
        if (stageItem.StageItemRecord is not { } row || stageItem.StageItemTypeRecord is not { } type)
            return PutErrorType.PutErrorType_NoMasterData;
        BoxCollider? box = stageItem.BoxColliderForGrid;
        if (box == null)
        {
            Log.Warning($"#### BoxColliderForGrid is null. stageItem={stageItem}");
            return PutErrorType.PutErrorType_None;
        }
        if (IsTooFar(stageItem.Transform.Position)) return PutErrorType.PutErrorType_PutOutOfRange;
        PutConditions conditions = type.GetPutConditions();
        // This condition marks a piece that must overlap another one. It is spared the cost limit,
        // since it adds nothing to the stage.
        bool isEraser = Has(conditions, PutConditions.PutConditions_PositionOverlap);
        if (!isEraser && CurrentPutCost + row.cost > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT)
            return PutErrorType.PutErrorType_LimitPutMax;
        // A negative put_max_num means no limit, and 0 forbids the piece. With 3, the third may be
        // put while two stand, and the fourth is refused.
        if (row.put_max_num >= 0 && GetStageItemPutCountById(row.id) >= row.put_max_num)
            return PutErrorType.PutErrorType_LimitPutMaxOfStageItem;
        // The first piece has nothing to touch or stand on, so an empty stage must be let through
        // before the contact test.
        if (Has(conditions, PutConditions.PutConditions_NoItemOnStage) && stageItemMap.Count == 0) return PutErrorType.PutErrorType_None;
        var space = new Space(stageItem, box);
        // The order matters: contact is asked only when CheckOverlap returns null, which it does
        // only for an ordinary piece whose space is free.
        return CheckOverlap(space, conditions) ?? CheckContact(space, conditions);
    }

    private static bool Has(PutConditions conditions, PutConditions one) => (conditions & one) != 0;

    /// <summary>
    /// Each limit counts to both sides of zero, and a place exactly on it is still allowed.
    /// </summary>
    private static bool IsTooFar(Vector3 place) =>
        MathF.Abs(place.X) > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_X_POS
        || MathF.Abs(place.Y) > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Y_POS
        || MathF.Abs(place.Z) > KyStageMakerDefine.STAGE_ITEM_PUT_LIMIT_Z_POS;

    /// <returns>null: that is not what decides</returns>
    private PutErrorType? CheckOverlap(Space space, PutConditions conditions)
    {
        bool isEraser = Has(conditions, PutConditions.PutConditions_PositionOverlap);
        // The box is shrunk so that pieces lying face to face do not count as overlapping: a side
        // of 1 is tested as 0.99.
        if (!space.Meets(new Vector3(-Gap))) return isEraser ? PutErrorType.PutErrorType_NotPositionOverlap : null;
        if (!isEraser) return PutErrorType.PutErrorType_PositionOverlap;
        // An eraser never gets as far as CheckContact. It is refused when only one piece stands,
        // so that the stage can't become empty.
        return stageItemMap.Count == 1 ? PutErrorType.PutErrorType_LastStageItem : PutErrorType.PutErrorType_None;
    }

    /// <summary>Any contact that the conditions ask for is enough. Otherwise the last one that was missed is told.</summary>
    private static PutErrorType CheckContact(Space space, PutConditions conditions)
    {
        // Stays None if the type asks for no contact at all, and the piece may then be put
        // anywhere free.
        PutErrorType missed = PutErrorType.PutErrorType_None;
        if (Has(conditions, PutConditions.PutConditions_TouchItem))
        {
            // Three boxes are tried, each grown along one axis and shrunk along the other two, so
            // only a neighbour behind a face is met.
            if (space.Touches()) return PutErrorType.PutErrorType_None;
            missed = PutErrorType.PutErrorType_NotTouchItem;
        }
        if (Has(conditions, PutConditions.PutConditions_ConnnectorIsConnected))
        {
            if (space.IsJoined()) return PutErrorType.PutErrorType_None;
            missed = PutErrorType.PutErrorType_NotConnectorIsConnected;
        }
        bool needsItem = Has(conditions, PutConditions.PutConditions_OnItem);
        bool needsGround = Has(conditions, PutConditions.PutConditions_OnGround);
        if (!needsItem && !needsGround) return missed;
        // If both conditions are set, the wider one wins: any piece below will do, and a refusal
        // names the item, not the ground.
        if (space.IsCarried(onAnything: needsItem)) return PutErrorType.PutErrorType_None;
        return needsItem ? PutErrorType.PutErrorTYpe_NotOnItem : PutErrorType.PutErrorTYpe_NotOnGround;
    }

    private static bool IsConnected(KyStageMakerStageItemBase item, KyStageMakerStageItemBase other)
    {
        // Each type owns one bit, so type 3 gives 8. Types must lie within 0 to 31, because an int
        // shift uses only the lowest five bits of its count.
        var itemBit = (ConnectableBit)(1 << item.StageItemTypeRecord!.stage_item_type);
        var otherBit = (ConnectableBit)(1 << other.StageItemTypeRecord!.stage_item_type);
        foreach (ConnectorElement from in other.ConnectorElements)
        {
            // Both sides must agree: the standing piece's connector has to accept the new type
            // here, and the new piece's connector has to accept the standing type below.
            if ((from.connectableFrom & itemBit) == 0) continue;
            // Connectors are compared where the transforms really are, not in the rounded cell
            // that Space uses.
            Vector3 place = other.Transform.TransformPoint(from.localPosition);
            foreach (ConnectorElement to in item.ConnectorElements)
                if ((to.connectableTo & otherBit) != 0
                    && Vector3.DistanceSquared(place, item.Transform.TransformPoint(to.localPosition)) < ConnectorReachSquared)
                    return true;
        }
        return false;
    }

    /// <summary>The space that a piece would take, in its cell.</summary>
    private readonly struct Space(KyStageMakerStageItemBase item, BoxCollider box)
    {
        private readonly Vector3 _size = box.Size;
        private readonly Quaternion _rotation = item.Transform.Rotation;
        /// <summary>
        /// The position is rounded to its cell first: (2.3, 0, -0.6) is judged at (2, 0, -1). The
        /// box's own centre is turned with the piece before it is added.
        /// </summary>
        private readonly Vector3 _middle =
            GridToWorldPos(WorldToGridPos(item.Transform.Position)) + Vector3.Transform(box.Center, item.Transform.Rotation);

        /// <param name="more">how much larger the space is taken</param>
        public bool Meets(Vector3 more)
        {
            using Overlap met = Grown(more);
            return !met.IsEmpty;
        }

        /// <summary>Side to side: an edge or a corner is not enough.</summary>
        public bool Touches() =>
            Meets(new Vector3(Gap, -Gap, -Gap)) || Meets(new Vector3(-Gap, Gap, -Gap)) || Meets(new Vector3(-Gap, -Gap, Gap));

        /// <summary>A connector of the piece meets a fitting one.</summary>
        public bool IsJoined()
        {
            if (item.ConnectorElements.Length == 0) return false;
            using Overlap around = Grown(new Vector3(Gap));
            // The search box is grown on all sides, so it also finds pieces at an edge or corner;
            // IsConnected then decides by type and distance.
            foreach (Collider collider in around)
            {
                KyStageMakerStageItemBase? other = collider.GetComponent<KyStageMakerStageItemBase>();
                if (other != null && IsConnected(item, other)) return true;
            }
            return false;
        }

        /// <param name="onAnything">else only blocks and decoration carry it</param>
        public bool IsCarried(bool onAnything)
        {
            // Moves to the middle of the layer one metre high under the box. With its bottom at 3
            // the layer's middle is 2.5, and the half height of 0.49 searches from 2.01 to 2.99,
            // clear of the piece's own level and the one beneath.
            Vector3 middle = _middle - new Vector3(0, _size.Y / 2 + 0.5f, 0);
            using Overlap below = new(middle, new Vector3((_size.X - Gap) / 2, SupportHalfHeight, (_size.Z - Gap) / 2), _rotation);
            foreach (Collider collider in below)
            {
                KyStageMakerStageItemBase? other = collider.GetComponent<KyStageMakerStageItemBase>();
                if (other != null && (onAnything || other.isGround || other.isPassing)) return true;
            }
            return false;
        }

        /// <summary>
        /// Overlap takes half sizes, hence the division. Whoever calls this must dispose of the
        /// result, as the using declarations do.
        /// </summary>
        private Overlap Grown(Vector3 more) => new(_middle, (_size + more) / 2, _rotation);
    }
}
