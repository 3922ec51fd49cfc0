namespace Network;

/// <summary>What the error dialog needs of the channel that has failed.</summary>
internal interface IChannel
{
    /// <summary>
    /// The request that waits for the player's answer; none when all is well, and when the failure has cleared the queue.
    /// </summary>
    object? Held { get; }

    /// <summary>The session is over: the next cancel leads to the home scene, which logs in anew.</summary>
    bool forceReloadMainScene { get; set; }

    void Retry();
    void CancelRetry();
}
