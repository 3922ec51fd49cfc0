/*
 * Parses the push notification rows from json; the table adds no lookups of its own.
 */
using System.Reactive;

namespace Vandrix;

/// <summary>What push notifications say. The server composes them.</summary>
public sealed class KyMasterDataPushNotification : MasterTable<KyMasterDataPushNotification, KyMasterDataPushNotificationList>
{
    protected override string _getMasterDataName() => "MasterData/vdx_Param_PushNotification";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataPushNotificationList : MasterList<KyMasterDataPushNotificationRecord>;

public sealed class KyMasterDataPushNotificationRecord : MasterRecord
{
    /// <summary>
    /// Not marked as Id, unlike the key fields of the lounge tables, so don't rely on it being
    /// unique.
    /// </summary>
    public int message_id;
    [RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;
    [Names(typeof(MASTER_PUSHNOTIFICATION_ID), "KIND_")] public int kind;
    public string icon = "";
    public int text;
    /// <summary>
    /// Stays 1 for a row whose data sets no weight.
    /// </summary>
    public float weight = 1;
}
