namespace Vandrix;

/// <summary>How heroes move: the states name what holds in them.</summary>
public sealed class KyMasterDataHeroMove : MasterTable<KyMasterDataHeroMove, KyMasterDataHeroMoveList>
{
    public static KyMasterDataHeroMoveRecord? GetById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Move";
}

public sealed class KyMasterDataHeroMoveList : MasterList<KyMasterDataHeroMoveRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroMoveRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroMoveRecord? Find(int id) => m_byId.Find(recordList, id);
}

/// <summary>A way to move, in units and degrees a second.</summary>
public sealed class KyMasterDataHeroMoveRecord : MasterRecord
{
    [Id, Names(typeof(MASTER_HERO_ID), "MOVE_")] public int id;

    /// <summary>Of a hero whose speed ratio is 1.</summary>
    public float move_acc, move_brake, move_max;
    public float rot_acc, rot_max;

    /// <summary>A thrust at the beginning; 0 for none. The direction is the hero's own, z being ahead.</summary>
    public float push_pow, push_x, push_y, push_z;

    public int Id => id;
    public float MoveAccel => move_acc;
    public float MoveMaxSpeed => move_max;
    public float RotAccel => rot_acc;
    public float RotMaxSpeed => rot_max;
    public float PushPower => push_pow;
    public float PushX => push_x;
    public float PushY => push_y;
    public float PushZ => push_z;
}
