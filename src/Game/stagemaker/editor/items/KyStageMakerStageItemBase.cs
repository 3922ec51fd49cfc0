namespace Vandrix;

/// <summary>A piece of a stage that is being built: it stands there, lies in the builder's hand, or shows where it would go.</summary>
public abstract partial class KyStageMakerStageItemBase : Component
{
    private const int Unknown = -1, QuarterTurn = 90;

    /// <summary>Where other pieces can be joined. All pieces of a template share them.</summary>
    [NotInTemplate] public ConnectorElement[] m_connectorElements = [];
    [NotInTemplate] public int m_stageItemMastId;

    /// <summary>0 unless the piece stands on the stage.</summary>
    [NotInTemplate] public long m_uniqueId;

    /// <summary>What is to be seen of it.</summary>
    protected SceneObject? combineMesh;

    private int m_dir = Unknown;
    private float m_offsetDistanceWhenSelected = Unknown;
    private BoxCollider? m_boxColliderForGrid;
    private KyStageMakerSelecterAnchr? m_selecterAnchr;
    private KyMasterDataStageMakerItemRecord? m_stageItemRecord;
    private KyMasterDataStageMakerItemTypeRecord? m_stageItemTypeRecord;

    public KyMasterDataStageMakerItemRecord? StageItemRecord =>
        m_stageItemRecord ??= KyMasterDataStageMakerItem.Instance.GetRecordById(m_stageItemMastId);

    public KyMasterDataStageMakerItemTypeRecord? StageItemTypeRecord =>
        m_stageItemTypeRecord ??= KyMasterDataStageMakerItem.Instance.GetStageItemTypeRecord(m_stageItemMastId);

    public bool isGround => StageItemTypeRecord is { isGround: true };
    public bool isWall => StageItemTypeRecord is { isWall: true };
    public bool isObject => StageItemTypeRecord is { isObject: true };
    public bool isSlope => StageItemTypeRecord is { isSlope: true };
    public bool isEraser => StageItemTypeRecord is { isEraser: true };
    public bool isPassing => StageItemTypeRecord is { isPassing: true };

    public int StageItemMastId
    {
        get => m_stageItemMastId;
        set => m_stageItemMastId = value;
    }

    public long UniqueId
    {
        get => m_uniqueId;
        set => m_uniqueId = value;
    }

    public ConnectorElement[] ConnectorElements
    {
        get => m_connectorElements;
        set => m_connectorElements = value;
    }

    /// <summary>Quarter turns to the right, 0 to 3.</summary>
    public int Dir
    {
        get
        {
            if (m_dir == Unknown) m_dir = (int)((Transform.EulerAngles.Y + QuarterTurn / 2f) / QuarterTurn) % 4;
            return m_dir;
        }
        set
        {
            m_dir = value % 4;
            Transform.EulerAngles = new Vector3(0, m_dir * QuarterTurn, 0);
        }
    }

    /// <summary>The space that the piece takes.</summary>
    public BoxCollider? BoxColliderForGrid
    {
        get
        {
            if (m_boxColliderForGrid == null) m_boxColliderForGrid = GetComponent<BoxCollider>();
            return m_boxColliderForGrid;
        }
    }

    /// <summary>The frame of dots around the piece.</summary>
    public KyStageMakerSelecterAnchr? SelecterAnchr
    {
        get
        {
            if (m_selecterAnchr == null) m_selecterAnchr = MakeFrame();
            return m_selecterAnchr;
        }
        set
        {
            if (m_selecterAnchr != null) Destroy(m_selecterAnchr.SceneObject);
            m_selecterAnchr = value;
        }
    }

    /// <summary>How far in front of the builder the piece goes.</summary>
    public float OffsetDistanceWhenSelected
    {
        get
        {
            if (m_offsetDistanceWhenSelected != Unknown) return m_offsetDistanceWhenSelected;
            Vector3 half = BoxColliderForGrid!.Size / 2;
            return m_offsetDistanceWhenSelected = new Vector2(half.X, half.Z).Length() + 1;
        }
    }

    /// <summary>False: the neighbours look at the piece only when it has come to rest.</summary>
    public virtual bool IsImmediateUpdateConnectionState() => true;

    /// <summary>Another body, for an effect to move.</summary>
    public virtual SceneObject? GetMeshForEffect() => combineMesh == null ? null : Copy(combineMesh);

    /// <param name="mapItem">none for a piece that does not stand on the stage, and for kinds that fill no cells</param>
    public virtual void OnPutStage(KyBlockMapItem? mapItem) { }

    public virtual void OnRemoveStage() { }
    public virtual void OnPutHand() { }

    public virtual void OnSelectedAsSelector(bool includedInPreset) =>
        ChangeTransparentMaterial(KyStageMakerBuildManager.Instance.SelectedStageItemMaterial, 1);

    public void showOutlineOfCanPut() => ShowOutline(KyStageMakerDefine.COLOR_OUTLINE_OF_CAN_PUT, new Color(0, 1, 0));
    public void showOutlineOfNotPut() => ShowOutline(KyStageMakerDefine.COLOR_OUTLINE_OF_NOT_PUT, new Color(1, 0, 0));

    public void hideOutline()
    {
        if (m_selecterAnchr != null) SelecterAnchr = null;
    }

    /// <summary>For kinds that look otherwise beside their like: as if alone where the piece does not stand on the stage.</summary>
    protected void FollowNeighbours(KyBlockMapItem? mapItem)
    {
        if (mapItem is null) Show(0);
        else mapItem.changeConnectStateHandler = OnChangeConnectStage;
    }

    /// <summary>Takes the piece's body anew, as it looks between these neighbours.</summary>
    protected void Show(BlockConnectionStateBit neighbours)
    {
        RemoveMesh();
        combineMesh = KyStageMakerStageItemMeshFactory.Instance.GetCombineMeshObject(m_stageItemMastId, neighbours, Transform);
    }

    protected override void DestructionStep() => RemoveMesh();

    private void OnChangeConnectStage(KyBlockMapItem mapItem) => Show(mapItem.connectBit);

    private void RemoveMesh()
    {
        if (combineMesh != null && KyStageMakerStageItemMeshFactory.IsValid)
            KyStageMakerStageItemMeshFactory.Instance.RemoveCombineMesh(combineMesh);
        combineMesh = null;
    }

    private void ShowOutline(Color corners, Color dots)
    {
        KyStageMakerSelecterAnchr frame = SelecterAnchr!;
        frame.SceneObject.SetActive(true);
        frame.SetColor(corners, dots);
    }

    private KyStageMakerSelecterAnchr MakeFrame()
    {
        SceneObject made = Copy(KyStageMakerBuildManager.Instance.SelecterAnchrTemplate);
        made.Transform.SetParent(Transform, false);
        made.Transform.LocalPosition = BoxColliderForGrid!.Center;
        made.Transform.LocalRotation = Quaternion.Identity;
        KyStageMakerSelecterAnchr frame = made.GetComponent<KyStageMakerSelecterAnchr>()!;
        frame.Init(Vector3.Zero, BoxColliderForGrid.Size);
        return frame;
    }
}
