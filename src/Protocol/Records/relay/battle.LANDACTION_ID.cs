namespace battle;

/// <summary>Without use: the <c>actionId</c> of a land action is the hash of an animator state.</summary>
public enum LANDACTION_ID
{
    INVALID = 0,
}
