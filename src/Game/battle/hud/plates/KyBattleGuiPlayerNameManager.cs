/*
 * Keeps the plates of registered heroes and of trunks in two lists, as children of this object.
 * Registration makes a plate, sets it up, gives it a sort index, reports it to
 * KyBattleGuiNameSorter and lists it; removal takes it out of both and destroys its object. The
 * static methods act on the single instance, and without one they do nothing or give an empty
 * answer. After each frame the hero plates are adjusted to one another: all those seen in the
 * entrance while no battle runs, and just the player's and the target's while one does.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

/// <summary>Makes and finds the name plates over the heroes, and those over their companions.</summary>
[StepOrder(1)]                          // when the plates have followed their heroes
public sealed class KyBattleGuiPlayerNameManager : Singleton<KyBattleGuiPlayerNameManager>
{
    /// <summary>
    /// Must carry a KyBattleGuiPlayerName, which RegistBattlePlayer uses without a check.
    /// </summary>
    public SceneObject m_pfbPlayerName = null!;

    /// <summary>In metres: plates shrink from the one on, and are gone from the other.</summary>
    public float m_nameScalingThreshold = 20, m_invisibleAll = 50;
    /// <summary>
    /// Lower limit of the shrinking. A trunk's plate has the scale threshold / distance, so 20 / 40
    /// = 0.5 at 40 m; with these defaults it is hidden at 50 m, where the scale is still 0.4. It
    /// must not exceed 1, or Math.Clamp throws in the trunk's plate.
    /// </summary>
    public float m_nameMinScale = 0.3f;
    /// <summary>
    /// For hero plates only; a trunk brings its own offset, m_guiNamePosOffset.
    /// </summary>
    public Vector3 m_posOffsetPlayer = new(0, 1.8f, 0);
    public Vector3 m_posOffsetOverhead, m_scaleOverhead = new(0.5f);

    /// <summary>None: the battle's.</summary>
    public Camera? m_gameCamera;

    /// <summary>
    /// Handed out by Plates while there is no instance. It is shared, so a caller that added to it
    /// would change every later empty answer.
    /// </summary>
    private static readonly List<KyBattleGuiPlayerName> s_none = [];
    /// <summary>
    /// In order of registration. Plates hands out this very list, so callers see later changes and
    /// must not alter it themselves.
    /// </summary>
    private readonly List<KyBattleGuiPlayerName> m_guiPlayerNameList = [];
    private readonly List<KyBattleGuiTrunkState> m_guiOtherNameList = [];
    /// <summary>
    /// Refilled from nothing by each ArrangeEntrance; kept as a field so that no list is made per
    /// frame.
    /// </summary>
    private readonly List<KyBattleGuiPlayerName> m_atEntrance = [];

    /// <summary>Of all plates, those of lands too.</summary>
    private CanvasGroup? m_group;
    /// <summary>
    /// The cover last written to the group's alpha, so that it is written again only after a
    /// change.
    /// </summary>
    private float m_cover;

    /// <summary>Those over the heroes.</summary>
    public static List<KyBattleGuiPlayerName> Plates => IsValid ? Instance.m_guiPlayerNameList : s_none;

    /// <summary>
    /// Asked anew at each registration, so a plate gets the camera that is current at that moment.
    /// </summary>
    private Camera? GameCamera => m_gameCamera != null ? m_gameCamera : KyBattleController.GetPlayerCamera();

    /// <param name="aOwnerCardTotalLevel">an enemy whose deck is far above it is marked as a rival</param>
    public static bool RegistBattlePlayer(KyBattlePlayer? aBattlePlayer, int aOwnerGroupId, int aOwnerCardTotalLevel)
    {
        if (!IsValid || aBattlePlayer is null) return false;
        KyBattleGuiPlayerNameManager manager = Instance;
        KyBattleGuiPlayerName plate = Copy(manager.m_pfbPlayerName, manager.Transform).GetComponent<KyBattleGuiPlayerName>()!;
        plate.SceneObject.Name += aBattlePlayer.m_id;
        // The plate gets copies of the numbers here, so changing the manager's scales, distances
        // or offsets later does not reach it through this call.
        plate.SetupBattlePlayer(aBattlePlayer, aOwnerGroupId, aOwnerCardTotalLevel, manager.m_nameMinScale, manager.m_nameScalingThreshold,
            manager.m_invisibleAll, manager.m_posOffsetPlayer, manager.m_posOffsetOverhead, manager.m_scaleOverhead, manager.GameCamera);
        // Sorted before it is added, because the index is the number of hero plates already
        // listed: the first gets 0, the third 2.
        manager.Sort(plate);
        manager.m_guiPlayerNameList.Add(plate);
        return true;
    }

    public static void UnregistBattlePlayer(KyBattlePlayer? aBattlePlayer)
    {
        if (IsValid && aBattlePlayer is not null && TryFind(plate => plate.BattlePlayerLink == aBattlePlayer, out var found))
            Instance.Remove(found);
    }

    public static bool RegistTrunk(KyHeroActionTrunkControl trunkControl, KyHeroActionTrunk? registTrunk, int aOwnerBattlePlayerId)
    {
        if (!IsValid || registTrunk == null) return false;
        KyBattleGuiPlayerNameManager manager = Instance;
        SceneObject? made =
            KyBattleFactory.CreateEffect("fx_tm00_trunk_ui_hp", Vector3.Zero, Quaternion.Identity, Vector3.One, selfManage: true);
        // The factory may yield nothing; the caller then learns by false that no plate exists.
        if (made == null) return false;
        made.Name += $"{aOwnerBattlePlayerId}{registTrunk.Index}";
        KyBattleGuiTrunkState? plate = made.GetComponent<KyBattleGuiTrunkState>();
        // Setup refuses only a missing trunk, which is ruled out above, so in practice this
        // catches an effect without the plate component.
        if (plate == null || !plate.Setup(
            trunkControl, registTrunk, manager.m_nameMinScale, manager.m_nameScalingThreshold, manager.m_invisibleAll, manager.GameCamera))
        {
            // The effect already exists in the scene and is in no list yet, so nothing else here
            // would remove it.
            Destroy(made);
            return false;
        }
        // Needed before the plate's first AfterFrameStep, which casts its parent to RectTransform
        // to convert positions.
        made.Transform.SetParent(manager.Transform, false);
        manager.Sort(plate);
        manager.m_guiOtherNameList.Add(plate);
        return true;
    }

    public static void UnregistTrunk(KyHeroActionTrunk registTrunk)
    {
        KyBattleGuiTrunkState? found = IsValid ? Instance.m_guiOtherNameList.Find(plate => plate.TrunkLink == registTrunk) : null;
        if (found == null) return;
        Instance.m_guiOtherNameList.Remove(found);
        // Taken out of the sorter before its object is destroyed, so that the sorter is not left
        // holding a dead plate.
        KyBattleGuiNameSorter.UnregisterSortObject(found);
        Destroy(found.SceneObject);
    }

    public static RectTransform? GetAttributeIconTransform(int aHeroId) =>
        TryFind(plate => plate.IsTargetHero(aHeroId), out var found) ? found.GetAttributeIconRectTransform() : null;

    public static Transform? GetContaintsRootTransform(int userID) =>
        TryFind(plate => plate.IsTargetUser(userID), out var found) ? found.GetContaintsRootTransform() : null;

    public static Transform? GetAttributeIconTransformOwner() =>
        TryFind(static plate => plate.IsOwner(), out var found) ? found.GetAttributeIconTransform() : null;

    /// <summary>The player's plate shows his card's attribute anew, even if it is the same.</summary>
    public static void ClearLastEquipCardSlotNoOwner()
    {
        if (TryFind(static plate => plate.IsOwner(), out var found)) found.ClearLastEquipCardSlotNo();
    }

    public static void Show() => SetIsShow(true);
    public static void Hide() => SetIsShow(false);

    public static void SetIsShow(bool aIsShow)
    {
        if (aIsShow) ForEach(static plate => plate.Show());
        else ForEach(static plate => plate.Hide());
        // ForEach checks for the instance itself; the trunk plates below need the check here.
        // Their Show and Hide only note the wish, which takes effect in a later AfterFrameStep.
        if (!IsValid) return;
        if (aIsShow) Instance.m_guiOtherNameList.ForEach(static plate => plate.Show());
        else Instance.m_guiOtherNameList.ForEach(static plate => plate.Hide());
    }

    public static void RefreshName() => ForEach(static plate => plate.RefreshName());

    /// <summary>The teams make their entrance.</summary>
    public static void StartVisible() => ForEach(static plate => plate.StartVisible());

    /// <summary>
    /// Removes from the end until the list is empty, since Remove shortens the list that a foreach
    /// would be walking. False means that there was no instance, not that there were no plates.
    /// </summary>
    public static bool EndBattle()
    {
        if (!IsValid) return false;
        while (Instance.m_guiPlayerNameList.Count > 0) Instance.Remove(Instance.m_guiPlayerNameList[^1]);
        return true;
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        // May be null; ArrangeEntrance then still arranges the plates but leaves out the fading.
        m_group = GetComponent<CanvasGroup>();
    }

    protected override void AfterFrameStep()
    {
        if (KyBattleUtility.IsBattleRunning()) KeepTargetReadable();
        else ArrangeEntrance();
    }

    /// <summary>Nearer heroes keep their plates where they are. No plate hangs over a picture that is covered.</summary>
    private void ArrangeEntrance()
    {
        // Insertion by ascending depth: 12, 5, 8 becomes 5, 8, 12. Plates of equal depth keep
        // their order of registration, because only a strictly greater depth is passed.
        m_atEntrance.Clear();
        foreach (KyBattleGuiPlayerName plate in m_guiPlayerNameList)
        {
            if (!plate.IsSeenInEntrance) continue;
            int at = m_atEntrance.Count;
            while (at > 0 && m_atEntrance[at - 1].GetSortPosZ() > plate.GetSortPosZ()) at--;
            m_atEntrance.Insert(at, plate);
        }
        // Starts at 1, as the nearest plate has none before it to rise above. The order matters:
        // each plate is handled after those nearer than it.
        for (int i = 1; i < m_atEntrance.Count; i++) KyBattleGuiPlayerName.RaiseAbove(m_atEntrance, i);
        if (m_group == null || m_cover == KyCameraFader.Cover) return;
        m_cover = KyCameraFader.Cover;
        // A cover of 0.25 leaves an alpha of 0.75. It applies to the whole group, trunk plates
        // included.
        m_group.Alpha = 1 - m_cover;
    }

    private void KeepTargetReadable()
    {
        // Either may be missing, and then nothing is moved. Should several plates share a rank,
        // the last in the list counts.
        KyBattleGuiPlayerName? own = null, target = null;
        foreach (KyBattleGuiPlayerName plate in m_guiPlayerNameList)
        {
            if (plate.Rank == KyBattleGuiPlayerName.OwnRank) own = plate;
            else if (plate.Rank == KyBattleGuiPlayerName.TargetRank) target = plate;
        }
        if (own != null && target != null) KyBattleGuiPlayerName.KeepApart(own, target);
    }

    /// <summary>
    /// Gives the first match in order of registration. The attribute lets callers use the plate
    /// without a null check once the result is true.
    /// </summary>
    private static bool TryFind(Predicate<KyBattleGuiPlayerName> fits, [NotNullWhen(true)] out KyBattleGuiPlayerName? found)
    {
        found = IsValid ? Instance.m_guiPlayerNameList.Find(fits) : null;
        return found != null;
    }

    private static void ForEach(Action<KyBattleGuiPlayerName> action)
    {
        // List.ForEach throws if the list changes meanwhile, so an action must not register or
        // remove plates.
        if (IsValid) Instance.m_guiPlayerNameList.ForEach(action);
    }

    private void Sort(KyBattleGuiNameBase plate)
    {
        // Trunk plates are numbered by the count of hero plates too: with six heroes listed, a
        // trunk's plate gets 6, after their 0 to 5.
        plate.SetSortIndex(m_guiPlayerNameList.Count);
        KyBattleGuiNameSorter.RegistSortObject(plate);
    }

    private void Remove(KyBattleGuiPlayerName plate)
    {
        m_guiPlayerNameList.Remove(plate);
        KyBattleGuiNameSorter.UnregisterSortObject(plate);
        Destroy(plate.SceneObject);
    }
}
