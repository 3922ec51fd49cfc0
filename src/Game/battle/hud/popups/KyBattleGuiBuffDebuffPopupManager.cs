/*
 * Queues the effects that heroes get and shows them as rising words, with a pause between two
 * words of one hero. Emit files a request under the hero's user id, and the first request for an
 * id starts a Serve routine that then works on that queue for good. Serve waits for the battle,
 * takes out one request at a time and hands it to Show, which looks up the word and sends up a
 * popup from the pool of its kind.
 */
using System.Collections;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.TEXT_ID_BATTLE;

namespace Vandrix;

/// <summary>Names the buffs and debuffs that heroes get, one word after the other for each hero.</summary>
public sealed class KyBattleGuiBuffDebuffPopupManager : Singleton<KyBattleGuiBuffDebuffPopupManager>
{
    /// <summary>None: the main camera of the moment.</summary>
    public Camera? m_mainCamera;
    public SceneObject m_pfbBuff = null!, m_pfbDebuff = null!;

    /// <summary>Of the words, at qualities that draw no outlines.</summary>
    public Color m_colBuffLowLevel = Color.White, m_colDebuffLowLevel = Color.White;

    /// <summary>Seconds between two words of one hero.</summary>
    public float m_interval = 0.2f;
    /// <summary>
    /// For each kind, so 2 makes four popups at the start; GetObject creates more when none is
    /// free.
    /// </summary>
    public int m_InitCacheObjectNum = 2;

    /// <summary>
    /// By user id. An entry stays once it is made, because its presence tells Emit that a routine
    /// already serves that queue.
    /// </summary>
    private readonly Dictionary<int, Queue<KyRequest>> m_queueDic = [];
    private readonly List<KyBattleGuiBuffDebuffPopup> m_CachedBuffObjects = [], m_CachedDebuffObjects = [];
    private Camera? m_uiCameraLink;

    /// <param name="aId">the hero's user</param>
    /// <param name="aBuffDebuffType">the effect's code</param>
    public static bool Emit(int aId, Transform? aTf, int aBuffDebuffType)
    {
        if (!IsValid || aTf == null) return false;
        bool isFirst = !Instance.m_queueDic.TryGetValue(aId, out Queue<KyRequest>? queue);
        if (isFirst) Instance.m_queueDic[aId] = queue = new Queue<KyRequest>();
        queue!.Enqueue(new KyRequest(aTf, aBuffDebuffType));
        // A second routine on the same queue would take out words in between and break the
        // interval.
        if (isFirst) Instance.StartRoutine(Instance.Serve(queue));
        return true;
    }

    public KyBattleGuiBuffDebuffPopup GetObject(EBuffOrDebuff aKind)
    {
        KyBattleGuiBuffDebuffPopup? free = FloatingText.Reuse(PoolOf(aKind));
        return free != null ? free : CreateObject(aKind);
    }

    public KyBattleGuiBuffDebuffPopup CreateObject(EBuffOrDebuff aKind) =>
        FloatingText.Create(aKind == EBuffOrDebuff.Buff ? m_pfbBuff : m_pfbDebuff, Transform, PoolOf(aKind));

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        for (int i = 0; i < m_InitCacheObjectNum; i++)
        {
            CreateObject(EBuffOrDebuff.Buff).Suspend();
            CreateObject(EBuffOrDebuff.Debuff).Suspend();
        }
    }

    protected override void StartStep() => m_uiCameraLink = FloatingText.CameraAbove(Transform);

    /// <summary>
    /// A code without an entry in WordOf gives an empty text, which Show takes as nothing to show.
    /// </summary>
    private static string _getText(int aBuffDebuffType) =>
        WordOf((MASTER_CARD_ID)aBuffDebuffType) is { } word ? KyMasterDataText.GetText(word) : "";

    private static TEXT_ID_BATTLE? WordOf(MASTER_CARD_ID effect) => effect switch
    {
        SKILL_STAN => TX_BATTLE_UI_PLAYER_DEBUFF_STAN,
        SKILL_SILENT or SKILL_SILENT_SUICIDE => TX_BATTLE_UI_PLAYER_DEBUFF_SILENT,
        SKILL_UP_ATTACK or SKILL_SET_UP_ATTACK or SKILL_KILL_COUNT_UP_ATTACK or SKILL_PINCH_UP_ATTACK or SKILL_TIMER_UP_ATTACK
            or SKILL_HERO_FREEZE_TIME_BUF or SKILL_UP_ATTACK_MULTI_RATE => TX_BATTLE_UI_PLAYER_BUFF_ATTACK,
        SKILL_UP_DEFENCE or SKILL_SET_UP_DEFENCE or SKILL_TIMER_UP_DEFENCE or SKILL_UP_DEFENCE_WEIGHT or SKILL_GAME_TIME_UP_DEFANCE
            or SKILL_UP_DEFENCE_MULTI_RATE => TX_BATTLE_UI_PLAYER_BUFF_DEFENCE,
        SKILL_UP_SPEED or SKILL_SET_UP_SPEED or SKILL_TIMER_UP_SPEED => TX_BATTLE_UI_PLAYER_BUFF_MOVE,
        SKILL_UP_TIME or SKILL_SET_UP_TIME => TX_BATTLE_UI_PLAYER_BUFF_TIME,
        SKILL_DOWN_ATTACK or SKILL_SET_DOWN_ATTACK or SKILL_TIMER_DOWN_ATTACK or SKILL_DOWN_ATTACK_SUICIDE =>
            TX_BATTLE_UI_PLAYER_DEBUFF_ATTACK,
        SKILL_DOWN_DEFENCE or SKILL_SET_DOWN_DEFENCE or SKILL_TIMER_DOWN_DEFENCE => TX_BATTLE_UI_PLAYER_DEBUFF_DEFENCE,
        SKILL_DOWN_SPEED or SKILL_SET_DOWN_SPEED or SKILL_TIMER_DOWN_SPEED => TX_BATTLE_UI_PLAYER_DEBUFF_MOVE,
        SKILL_DOWN_TIME or SKILL_SET_DOWN_TIME or SKILL_DOWN_TIME_SUICIDE => TX_BATTLE_UI_PLAYER_DEBUFF_TIME,
        SKILL_FLASH or SKILL_FLASH_SUICIDE => TX_BATTLE_UI_PLAYER_DEBUFF_FLASH,
        _ => null,
    };

    private List<KyBattleGuiBuffDebuffPopup> PoolOf(EBuffOrDebuff kind) =>
        kind == EBuffOrDebuff.Buff ? m_CachedBuffObjects : m_CachedDebuffObjects;

    /// <summary>
    /// Requests made before the battle wait in the queue. A shown word costs the interval, an
    /// effect without a word or an empty queue only a frame.
    /// </summary>
    private IEnumerator Serve(Queue<KyRequest> queue)
    {
        while (!KyBattleUtility.IsBattleRunning()) yield return null;
        // Made once, when the battle runs: a later change of m_interval does not reach a routine
        // that is already going.
        var gap = new WaitSeconds(m_interval);
        while (true) yield return queue.TryDequeue(out KyRequest request) && Show(request) ? gap : null;
    }

    /// <returns>false for an effect without a word</returns>
    private bool Show(KyRequest request)
    {
        string word = _getText(request.BuffDebuffType);
        if (word.Length == 0) return false;
        // The kind picks pool, prefab and plain colour. It comes from KyBattleUtility and not from
        // WordOf, so both must agree on a new effect.
        EBuffOrDebuff kind = KyBattleUtility.GetBuffOrDebuff(request.BuffDebuffType);
        KyBattleGuiBuffDebuffPopup popup = GetObject(kind);
        Camera? camera = m_mainCamera != null ? m_mainCamera : App.MainCamera;
        // Emit refuses a hero whose transform is gone by now. The popup is then put to rest, and
        // the interval passes all the same because Show still returns true.
        if (!popup.Emit(request.TfParent, camera, m_uiCameraLink, word, kind, m_colBuffLowLevel, m_colDebuffLowLevel)) popup.Suspend();
        return true;
    }

    /// <summary>A word that waits for its turn.</summary>
    public readonly record struct KyRequest(Transform TfParent, int BuffDebuffType);
}
