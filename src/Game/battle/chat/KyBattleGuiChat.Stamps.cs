/*
 * Fills the window's slots with the stamps of one tab. InitializeChatElement gets the list from
 * StampsOf, sorts it by type and hands one record to each slot. The list comes from the player's
 * own phrases when a user is known, otherwise from two parameter rows, and failing those from lots
 * drawn in s_pool. The tab filled last stays in m_stampTabId, and a second call for it does
 * nothing until that field is reset.
 */
using Main.CacheData;
using Stamp = Vandrix.KyMasterDataExItemMessageRecord;

namespace Vandrix;

/// <summary>Which stamps a tab has.</summary>
public sealed partial class KyBattleGuiChat
{
    /// <summary>For a player of whom nothing is known, when the parameters name no stamps either.</summary>
    private static readonly int[] s_pool = [98002, 98006, 98102, 98104, 99001, 99004, 99008, 99011];

    public void InitializeChatElement(int aTabId, EGroupId aGroupId)
    {
        if (aTabId == m_stampTabId) return;
        m_stampTabId = aTabId;
        Color side = KyColorDefine.GetTeamSideColorFont((ETeamSide)aGroupId);
        List<Stamp> stamps = [.. StampsOf(aTabId).OrderBy(static stamp => stamp.type)];
        for (int i = 0; i < m_chatElementList.Length; i++)
        {
            // Slots past the end of the list get null and so become empty.
            Stamp? stamp = stamps.ElementAtOrDefault(i);
            m_chatElementList[i].SetupMessage(stamp, stamp is null or { type: (int)MASTER_EXITEM_ID.TO_ALL } ? m_colGreeting : side);
        }
    }

    /// <summary>
    /// Ids without a record drop out, so the result may be shorter than the ids.
    /// </summary>
    private static List<Stamp> LookUp(IEnumerable<int> ids) => [.. ids.Select(KyMasterDataExItemMessage.GetRecordById).OfType<Stamp>()];

    private static List<Stamp> DefaultStamps()
    {
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.ACCOUNT_INIT_PARAM02) is not { } first) return [];
        if (KyMasterDataAll.GetById(vdx_Param_All_ID.ACCOUNT_INIT_PARAM03) is not { } second) return [];
        return LookUp(new[] { first, second }.SelectMany(static row =>
            new[] { (int)row.param1, (int)row.param2, (int)row.param3, (int)row.param4 }));
    }

    private List<Stamp> StampsOf(int tab)
    {
        const int Page = KyMasterDataUtility.PHRASE_COUNT_PAGE;
        if (KyGameStatus.IsValid && KyGameStatus.Instance.user is not null)
            return LookUp(ObservableUserData.PhraseList.List().Skip(tab * Page).Take(Page));
        List<Stamp> stamps = DefaultStamps();
        // One lot for each slot, so the same stamp may come up twice.
        return stamps.Count > 0 ? stamps : LookUp(m_chatElementList.Select(static _ => s_pool[Randoms.Range(0, s_pool.Length)]));
    }
}
