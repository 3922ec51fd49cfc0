namespace Vandrix;

/// <summary>Where the camera stands that follows a hero: the hero's states name what holds in them.</summary>
public sealed class KyMasterDataHeroCamera : MasterTable<KyMasterDataHeroCamera, KyMasterDataHeroCameraList>
{
    public static KyMasterDataHeroCameraRecord? GetById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Camera";
}

public sealed class KyMasterDataHeroCameraList : MasterList<KyMasterDataHeroCameraRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroCameraRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroCameraRecord? Find(int id) => m_byId.Find(recordList, id);
}

/// <summary>A camera. Places are seen from the hero, z being ahead.</summary>
public sealed class KyMasterDataHeroCameraRecord : MasterRecord
{
    /// <summary>Whom it was made for; nobody asks.</summary>
    public int hero_id;
    [Id, Names(typeof(MASTER_HERO_ID), "CAM_")] public int id;
    [Names(typeof(MASTER_HERO_ID), "CAM_TYPE_")] public int type;
    public float pos_x, pos_y, pos_z;

    /// <summary>How fast the camera comes to its place.</summary>
    public float pos_comp;
    public float look_x, look_y, look_z;

    /// <summary>How fast it turns there.</summary>
    public float look_comp;

    /// <summary>Upright, in degrees.</summary>
    public float fov;
    public float fov_comp;

    /// <summary>Read by nobody.</summary>
    public float shake_pos_freq, shake_rot_freq, shake_pos_amount, shake_rot_amount;

    [Names(typeof(MASTER_HERO_ID), "CAM_INIT_")] public int reset;

    /// <summary>Whether names stand above the players.</summary>
    [Flag] public int visible_ui_name;

    public int Id => id;
    public int Type => type;
    public float OffsetX => pos_x;
    public float OffsetY => pos_y;
    public float OffsetZ => pos_z;
    public float InterPos => pos_comp;
    public float TargetPosX => look_x;
    public float TargetPosY => look_y;
    public float TargetPosZ => look_z;
    public float InterTarget => look_comp;
    public float FovAngle => fov;
    public float InterFov => fov_comp;
    public float ShakePosFreq => shake_pos_freq;
    public float ShakeRotFreq => shake_rot_freq;
    public float ShakePosAmount => shake_pos_amount;
    public float ShakeRotAmount => shake_rot_amount;
    public Vector3 Offset => new(pos_x, pos_y, pos_z);
    public Vector3 Look => new(look_x, look_y, look_z);

    /// <summary>The camera jumps over to its target.</summary>
    public bool IsNoInterpolationReset => reset == (int)MASTER_HERO_ID.CAM_INIT_CHARA_FIX_NO_INTER_HIDE_CP;

    public Vector3 GetNormalizedLookDir() => (Look - Offset).Normalized();
    public Vector3 GetNormalizedLookDir(ref Vector3 _offset) => (Look - Offset + _offset).Normalized();

    /// <summary>For a copy to change: the rows are everybody's.</summary>
    public void CopyTo(KyMasterDataHeroCameraRecord target)
    {
        // PERF: the battle copies cameras while it runs, so this is no walk over the columns.
        (target.hero_id, target.id, target.type, target.reset, target.visible_ui_name) = (hero_id, id, type, reset, visible_ui_name);
        (target.pos_x, target.pos_y, target.pos_z, target.pos_comp) = (pos_x, pos_y, pos_z, pos_comp);
        (target.look_x, target.look_y, target.look_z, target.look_comp) = (look_x, look_y, look_z, look_comp);
        (target.fov, target.fov_comp) = (fov, fov_comp);
        (target.shake_pos_freq, target.shake_rot_freq) = (shake_pos_freq, shake_rot_freq);
        (target.shake_pos_amount, target.shake_rot_amount) = (shake_pos_amount, shake_rot_amount);
    }
}
