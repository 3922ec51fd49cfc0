namespace Protocol;

/// <summary>What stands in the header of a packet on a socket, whichever server it goes to.</summary>
public interface ISession
{
    /// <summary>From 1, and the same in the answer; 0 marks pushes and heartbeats.</summary>
    int reqestId { get; set; }
    common.OsType osType { get; set; }

    /// <summary>The server's time; 0 in a request.</summary>
    int unixTimeStamp { get; }

    /// <summary>Where the server says that it can be reached.</summary>
    string l4Address { get; set; }

    /// <summary>The name of the server that has answered.</summary>
    string serverAddr { get; set; }

    /// <summary>What has become of the request, as that server's own code.</summary>
    Enum GetResult();
}
