/*
 * Keeps a list of name plates and hands calls on to one of them, by user id, or to all.
 * RegistBattlePlayer copies the template, sets the copy up and enters it in the list and in
 * KyBattleGuiNameSorter; UnregistBattlePlayer takes it out of both. The static methods test
 * IsValid first, themselves or through TryFind and ForAll, so without an instance they do nothing
 * or return false. FixedStep works on the same list, pushing overlapping balloons apart at
 * intervals.
 */
using System.Diagnostics.CodeAnalysis;
using common;

namespace Vandrix;

/// <summary>Makes and finds the plates over the lounge's heroes, and keeps their speech balloons clear of each other.</summary>
public sealed class KyLobbyGuiPlayerNameManager : Singleton<KyLobbyGuiPlayerNameManager>
{
    public SceneObject m_pfbPlayerName = null!;

    /// <summary>In metres from the own hero: plates shrink from the one on, and are gone from the other.</summary>
    public float m_nameScalingThreshold = 20, m_invisibleAll = 50;
    public float m_nameMinScale = 0.3f;

    /// <summary>None: the battle's.</summary>
    public Camera? m_gameCamera;

    /// <summary>In seconds: how long a balloon stays, and how often balloons give way to each other.</summary>
    public float m_chatBalloonDuration = 2, m_checkBalloonPosInterval = 0.3f;
    public int m_maxBalloonAdjustCount = 3;

    /// <summary>
    /// The second list is working space for AdjustBalloons, which empties and refills it in each
    /// pass.
    /// </summary>
    private readonly List<KyLobbyGuiPlayerName> m_guiPlayerNameList = [], m_outerFirst = [];
    /// <summary>
    /// The last value given to SetIsShow, kept so that plates added later start in the same state
    /// as the others.
    /// </summary>
    private bool isVisibleGlobal = true;
    /// <summary>
    /// Seconds since the last balloon check; Speak fills it up to bring the next check forward.
    /// </summary>
    private float m_checkBalloonPosTime;

    private Camera? GameCamera => m_gameCamera != null ? m_gameCamera : KyBattleController.GetPlayerCamera();

    /// <summary>The player's setting: no names are shown.</summary>
    public bool IsForceHidePlayerName { get; set; }

    /// <summary>
    /// False when there is no instance, no player, or the plate refuses its setup.
    /// </summary>
    public static bool RegistBattlePlayer(KyLobbyPlayer? aBattlePlayer) =>
        IsValid && aBattlePlayer is not null && Instance.Add(aBattlePlayer);

    public static void UnregistBattlePlayer(int aUserId)
    {
        if (!TryFind(aUserId, out KyLobbyGuiPlayerName? plate)) return;
        KyBattleGuiNameSorter.UnregisterSortObject(plate);
        KyBattleGuiNameSorter.ResetSortIndex();
        Instance.m_guiPlayerNameList.RemoveAll(other => other.UserId == aUserId);
        Destroy(plate.SceneObject);
    }

    /// <summary>The lounge has begun.</summary>
    public static void StartVisible() => ForAll(static plate => plate.StartVisible());

    public static void SetIsShow(bool aIsShow)
    {
        if (!IsValid) return;
        Instance.isVisibleGlobal = aIsShow;
        foreach (KyLobbyGuiPlayerName plate in Instance.m_guiPlayerNameList) plate.SetIsShow(aIsShow);
    }

    public static void Show() => SetIsShow(true);
    public static void Hide() => SetIsShow(false);

    public static void Speak(ChatMessage aChatMsg)
    {
        if (!TryFind(aChatMsg.userId, out KyLobbyGuiPlayerName? plate)) return;
        plate.Speak(aChatMsg);
        // The next FixedStep now reaches the interval and makes room for the new balloon at once,
        // not up to 0.3 seconds later.
        Instance.m_checkBalloonPosTime = Instance.m_checkBalloonPosInterval;
    }

    public static void ShowAdapterIcon(LobbyAdapterJoinType aType, int aUserId)
    {
        // NONE is dropped before the search and leaves an icon that is already showing; only
        // HideAdapterIcon takes it away.
        if (aType != LobbyAdapterJoinType.LOBBY_ADAPTER_JOIN_TYPE_NONE && TryFind(aUserId, out KyLobbyGuiPlayerName? plate))
            plate.ShowAdapterIcon(aType);
    }

    public static void HideAdapterIcon(int aUserId)
    {
        if (TryFind(aUserId, out KyLobbyGuiPlayerName? plate)) plate.HideAdapterIcon();
    }

    public static void ShowPlayerName()
    {
        // IsForceHidePlayerName blocks showing but not hiding. It is read here and when a plate is
        // added, so setting it does not by itself change plates that exist.
        if (IsValid && !Instance.IsForceHidePlayerName) ForAll(static plate => plate.ShowPlayerName());
    }

    public static void ShowPlayerName(int aUserId)
    {
        // TryFind has to come first: when it succeeds there is an instance whose setting can be
        // read.
        if (TryFind(aUserId, out KyLobbyGuiPlayerName? plate) && !Instance.IsForceHidePlayerName) plate.ShowPlayerName();
    }

    public static void HidePlayerName() => ForAll(static plate => plate.HidePlayerName());

    public static void HidePlayerName(int aUserId)
    {
        if (TryFind(aUserId, out KyLobbyGuiPlayerName? plate)) plate.HidePlayerName();
    }

    public static void RefreshName() => ForAll(static plate => plate.RefreshName());

    /// <summary>
    /// The result tells whether there was an instance, not whether any plate was destroyed.
    /// </summary>
    public static bool EndBattle()
    {
        if (!IsValid) return false;
        Instance.DestroyAll();
        return true;
    }

    protected override void FixedStep()
    {
        m_checkBalloonPosTime += Time.FixedStep;
        if (m_checkBalloonPosTime < m_checkBalloonPosInterval) return;
        m_checkBalloonPosTime = 0;
        // Moving one balloon may lay it over another, so passes repeat until one finds no overlap
        // or the count is reached. With a count of 3, what still overlaps after the third pass
        // waits for the next check.
        for (int pass = 0; pass < m_maxBalloonAdjustCount && AdjustBalloons(); pass++) { }
    }

    protected override void DestructionStep()
    {
        DestroyAll();
        base.DestructionStep();
    }

    private static bool TryFind(int userId, [NotNullWhen(true)] out KyLobbyGuiPlayerName? found)
    {
        found = IsValid ? Instance.m_guiPlayerNameList.Find(plate => plate.UserId == userId) : null;
        return found != null;
    }

    private static void ForAll(Action<KyLobbyGuiPlayerName> action)
    {
        if (IsValid) Instance.m_guiPlayerNameList.ForEach(action);
    }

    private bool Add(KyLobbyPlayer player)
    {
        SceneObject copy = Copy(m_pfbPlayerName);
        copy.Name = $"{player.m_id}";
        KyLobbyGuiPlayerName? plate = copy.GetComponent<KyLobbyGuiPlayerName>();
        bool isSetUp = plate != null && plate.SetupBattlePlayer(
            player, m_nameMinScale, m_nameScalingThreshold, m_invisibleAll, Vector3.Zero, Vector3.One, GameCamera);
        if (!isSetUp)
        {
            // The copy exists before the setup can fail, so it is removed here; neither list nor
            // sorter knows it yet.
            Destroy(copy);
            return false;
        }
        copy.Transform.SetParent(Transform, false);
        // Must run before the plate is added: the count is then the plate's own place in the list,
        // 0 for the first and 2 for the third.
        plate!.SetSortIndex(m_guiPlayerNameList.Count);
        plate.SetIsShow(isVisibleGlobal);
        if (IsForceHidePlayerName) plate.HidePlayerName();
        m_guiPlayerNameList.Add(plate);
        KyBattleGuiNameSorter.RegistSortObject(plate);
        return true;
    }

    /// <summary>The outermost balloon gives way first.</summary>
    /// <returns>whether some of them lay over each other</returns>
    private bool AdjustBalloons()
    {
        m_outerFirst.Clear();
        foreach (KyLobbyGuiPlayerName plate in m_guiPlayerNameList)
        {
            // Insertion from the back, largest DiffCenter first. Values 5, 9, 5 give [5], then [9,
            // 5], then [9, 5, 5]; the strict comparison keeps equal ones in the order of the plate
            // list.
            int at = m_outerFirst.Count;
            while (at > 0 && m_outerFirst[at - 1].BalloonAdjuster.DiffCenter < plate.BalloonAdjuster.DiffCenter) at--;
            m_outerFirst.Insert(at, plate);
        }
        int overlaps = 0;
        // Adds up instead of stopping at the first overlap, so each plate is adjusted in every
        // pass.
        foreach (KyLobbyGuiPlayerName plate in m_outerFirst) overlaps += plate.BalloonAdjuster.Adjust();
        return overlaps > 0;
    }

    private void DestroyAll()
    {
        // Entries that are null already are passed over. The list ends up empty in any case, so
        // DestructionStep can follow EndBattle and finds nothing left to destroy.
        for (int i = m_guiPlayerNameList.Count - 1; i >= 0; i--)
            if (m_guiPlayerNameList[i] != null) Destroy(m_guiPlayerNameList[i].SceneObject);
        m_guiPlayerNameList.Clear();
    }
}
