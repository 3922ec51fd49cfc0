namespace Vandrix;

/// <summary>Somebody who may want the back key.</summary>
public interface IOnClickAndroidBackKey
{
    /// <summary>Whether the key has done its work.</summary>
    bool OnClickAndroidBackKey();
}
