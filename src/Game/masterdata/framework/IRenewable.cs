using System.Collections;

namespace Vandrix;

/// <summary>A table that outlives its scene, and with it the content that it was loaded from.</summary>
public interface IRenewable
{
    /// <summary>Loads the rows anew if the content has changed since. It ends when the table has loaded, or cannot.</summary>
    IEnumerator Renew();
}
