using Zt.Orv;

namespace Vandrix;

/// <summary>What was paid for in the store. The platform hands it out again and again, until its delivery is finished.</summary>
public static class ORVItemDelivery
{
    public interface ORVRequestItemDeliveryCB
    {
        void OnRequestItemDelivery(ORVResult? result, long transactionId, List<ORVItemInfo>? itemInfoList, string? receipt);
    }

    public static void RequestItemDelivery(ORVRequestItemDeliveryCB callback) =>
        OrvPaymentImpl.Instance.payment.RequestItemDelivery(callback);

    public static bool FinishItemDelivery(long transactionId, List<long> itemSeqList) =>
        OrvPaymentImpl.Instance.payment.FinishItemDelivery(transactionId, itemSeqList);

    /// <summary>One purchase; its sequence number tells it from all others.</summary>
    public sealed class ORVItemInfo(string itemId, long itemSeq, int quantity, string storeId, long sentMemberNo)
    {
        public string _itemId = itemId;
        public long _itemSeq = itemSeq;
        public int _quantity = quantity;
        public string _storeId = storeId;
        public long _sentMemberNo = sentMemberNo;

        public string GetItemId() => _itemId;
        public long GetItemSequence() => _itemSeq;
        public int GetQuantity() => _quantity;
        public string GetStoreId() => _storeId;
        public long GetSentMemberNo() => _sentMemberNo;
    }
}
