using Main.CacheData;
using structure;
using static Vandrix.TEXT_ID_INFOMATION;

namespace Main.Sns.Highlight;

/// <summary>One row of the notices: a notice, or what a friend has done.</summary>
public sealed class SNSInfoItem
{
    /// <summary>For a friend's news the row of its kind, which gives it colour, priority and link. None for an unknown kind.</summary>
    public KyMasterDataInfomationRecord? data;
    public FriendInformation? friendInformation;
    public string auther, message, accountImagePath;
    public bool isNew;

    public SNSInfoItem(KyMasterDataInfomationRecord _data, bool _isNew)
    {
        data = _data;
        auther = _data.Auther;
        message = _data.Message;
        accountImagePath = SNSHomeView.NewsIcon;
        isNew = _isNew;
    }

    public SNSInfoItem(FriendInformation _info)
    {
        data = _info.Data();
        friendInformation = _info;
        auther = _info.user.Name();
        accountImagePath = _info.user.IconPath();
        string sentence = _info.type switch
        {
            FriendInformation.Type.BattleRankUp => KyMasterDataText.GetText(TX_INFO_RANK_UP),
            FriendInformation.Type.CardReinforce => KyMasterDataText.GetText(TX_INFO_CARD_RERITY_UP),
            FriendInformation.Type.CardGet => KyMasterDataText.GetText(TX_INFO_CARD_GET),
            _ => "",
        };

        // The name comes last: it may look like a place for a value.
        message = sentence.Replace("%card", _info.Card()?.Name(), StringComparison.Ordinal)
            .Replace("%player", auther, StringComparison.Ordinal);
    }
}
