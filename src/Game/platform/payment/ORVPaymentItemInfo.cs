namespace Vandrix;

/// <summary>One of the things that a product brings.</summary>
public sealed class ORVPaymentItemInfo(
    string itemID, string itemName, int provideType, int useType, string description, string information, int quantity)
{
    public enum ORVItemProvideType { ORV_ITEMPROVIDETYPE_COIN, ORV_ITEMPROVIDETYPE_ITEM }
    public enum ORVItemUseType { ORV_ITEMUSETYPE_ONCE, ORV_ITEMUSETYPE_FOREVER }

    public string _itemID = itemID;
    public ORVItemProvideType _itemProvideType = (ORVItemProvideType)provideType;
    public ORVItemUseType _itemUseType = (ORVItemUseType)useType;
    public string _itemDescription = description, _itemInfomation = information;
    public int _itemQuantity = quantity;

    public string GetItemID() => _itemID;
    public string GetItemName() => itemName;
    public ORVItemProvideType GetItemProvideType() => _itemProvideType;
    public ORVItemUseType GetItemUseType() => _itemUseType;
    public string GetItemDescription() => _itemDescription;
    public string GetItemInfomation() => _itemInfomation;
    public int GetItemQuantity() => _itemQuantity;
}
