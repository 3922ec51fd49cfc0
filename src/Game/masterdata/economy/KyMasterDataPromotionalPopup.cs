using System.Reactive;

namespace Vandrix;

/// <summary>The advertisements that open after the login. The server chooses them.</summary>
public sealed class KyMasterDataPromotionalPopup : MasterTable<KyMasterDataPromotionalPopup, KyMasterDataPromotionalPopupList>
{
    /// <summary>In the order of the table; null when it is not ready.</summary>
    public static List<KyMasterDataPromotionalPopupRecord>? GetByIds(IEnumerable<int> ids) =>
        IsValid && Instance.IsReady() ? Rows.GetByIds(ids) : null;

    /// <summary>Null when the table is not ready.</summary>
    public static List<KyMasterDataPromotionalPopupRecord>? GetAll() => IsValid && Instance.IsReady() ? Rows.GetAll() : null;

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Promotional_Popup";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataPromotionalPopupList : MasterList<KyMasterDataPromotionalPopupRecord>
{
    public List<KyMasterDataPromotionalPopupRecord> GetByIds(IEnumerable<int> ids)
    {
        HashSet<int> wanted = [.. ids];
        return recordList.FindAll(row => wanted.Contains(row.id));
    }

    public List<KyMasterDataPromotionalPopupRecord> GetAll() => recordList;
}

public sealed class KyMasterDataPromotionalPopupRecord : MasterRecord
{
    [Id] public int id;

    /// <summary>The place among those that are shown together.</summary>
    public int order;

    /// <summary>A web address, or "asset:" and the path of a picture. "{LANGUAGE}" stands for "en" or "zh".</summary>
    public string texture_url = "";

    /// <summary>The page that it opens.</summary>
    public string web_url = "";

    /// <summary>The screen that it leads to: shopView, cardView or heroView.</summary>
    public string next_place = "";
}
