using System.Collections;

namespace Vandrix;

/// <summary>
/// What a hero can do in each state of its animation. Each hero may have a list of its own, which is loaded when the hero is about to
/// appear; what that lacks stands in the list that all heroes share.
/// </summary>
[ManyAssets]
public sealed class KyMasterDataHeroState : MasterTable<KyMasterDataHeroState, KyMasterDataHeroStateList>
{
    /// <summary>The hero whose rows serve all.</summary>
    public const int COMMON_ID = (int)MASTER_HERO_ID.HERO_COMMON;

    /// <summary>By hero. There is none while it loads.</summary>
    private readonly Dictionary<int, KyMasterDataHeroStateList?> m_recordDic = [];

    /// <summary>Heroes whose last load brought nothing.</summary>
    private readonly HashSet<int> m_failed = [];

    /// <summary>A hero's rows, once they are loaded: those of all heroes if it turned out to have none.</summary>
    public static KyMasterDataHeroStateList? GetStateDic(int aCharaId) =>
        !IsValid ? null : Instance.m_recordDic.GetValueOrDefault(Instance.m_failed.Contains(aCharaId) ? COMMON_ID : aCharaId);

    /// <param name="aHash">of a state's name or tag</param>
    public static KyMasterDataHeroStateRecord? GetById(int aCharaId, int aHash) =>
        !IsValid ? null : Instance.Find(aCharaId, aHash) ?? Instance.Find(COMMON_ID, aHash);

    /// <summary>Loads a hero's rows if they are not there yet. The table is ready when it is through.</summary>
    public static void RequestLoad(int aCharaId)
    {
        if (IsValid) Instance.StartRoutine(Instance.StateLoad(aCharaId));
    }

    /// <summary>Ends when the hero's rows are there, or it has turned out to have none.</summary>
    public IEnumerator StateLoad(int aCharaId)
    {
        while (IsBusyWithout(aCharaId)) yield return null;
        if (m_recordDic.ContainsKey(aCharaId)) yield break;
        Load(aCharaId);
        while (IsBusyWithout(aCharaId)) yield return null;
    }

    /// <summary>Also when the content has changed: the other heroes' rows are loaded anew when they appear.</summary>
    protected override void _onStart()
    {
        m_recordDic.Clear();
        StartRoutine(StateLoad(COMMON_ID));
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_State";

    private bool IsBusyWithout(int hero) => m_recordDic.GetValueOrDefault(hero) == null
        && m_masterDataLoadState is EMasterDataLoadState.LOADING or EMasterDataLoadState.LOADED;

    /// <summary>Comes to its end also when the scene that waits for it has gone: the next one would wait for ever.</summary>
    private void Load(int hero)
    {
        m_masterDataLoadState = EMasterDataLoadState.LOADING;
        m_recordDic[hero] = null;
        m_failed.Remove(hero);
        KyMasterDataHeroStateList? list = null;
        YbAssetBundleLoaderEx.LoadAssetAsObservable<RecordAsset>($"{MasterDataName}{hero:0000}", true)
            .WhileAlive(this)
            .Subscribe(asset => list = asset as KyMasterDataHeroStateList, _ => EndLoad(hero, list), () => EndLoad(hero, list));
    }

    private void EndLoad(int hero, KyMasterDataHeroStateList? list)
    {
        if (list != null) m_recordDic[hero] = list;
        else
        {
            m_recordDic.Remove(hero);
            m_failed.Add(hero);
        }
        m_masterDataLoadState = EMasterDataLoadState.COMPLETE;
    }

    private KyMasterDataHeroStateRecord? Find(int hero, int hash)
    {
        KyMasterDataHeroStateList? list = m_recordDic.GetValueOrDefault(hero);
        return list != null ? list!.GetByHash(hash) : null;
    }
}

public sealed class KyMasterDataHeroStateList : MasterList<KyMasterDataHeroStateRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroStateRecord> m_byHash = new(static row => row.Hash);

    public KyMasterDataHeroStateRecord? GetByHash(int aHash) => m_byHash.Find(recordList, aHash);
}

public sealed class KyMasterDataHeroStateRecord : MasterRecord
{
    private int m_hash;

    /// <summary>A state of the hero's animation, or the tag of several.</summary>
    [Id] public string state = "";

    [RowOf(typeof(KyMasterDataHeroMoveRecord))] public int move_type;
    [RowOf(typeof(KyMasterDataHeroCameraRecord))] public int camera_type;

    /// <summary>For a hero that is defeated in this state; 0 for the same camera.</summary>
    [RowOf(typeof(KyMasterDataHeroCameraRecord))] public int finish_camera_type;

    public bool can_attack, can_move;

    /// <summary>The camera turns back behind the hero, if the player wants that.</summary>
    public bool rot_to_cam;

    public bool can_skill, can_pull, can_push;

    /// <summary>The hero can be knocked down.</summary>
    public bool can_ldamage;

    public float receive_push_rate = 1, receive_pull_rate = 1;

    /// <summary>Read by nobody.</summary>
    [Names(typeof(MASTER_HERO_ID), "TURN_")] public int turn_dir;

    /// <summary>How far the head turns to the target, 0 to 1.</summary>
    [Between(0, 1)] public float lookat_weight;

    /// <summary>How much hits shake the hero, 0 to 1.</summary>
    [Between(0, 1)] public float damage_layer_weight;

    /// <summary>The range and the target are marked on the ground.</summary>
    public bool visible_attack_area;

    public string State => state;
    public int MoveType => move_type;
    public int CameraType => camera_type;
    public int Hash => m_hash != 0 ? m_hash : m_hash = Animator.StringToHash(state);
}
