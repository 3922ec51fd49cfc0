namespace Servers.Storage;

/// <summary>The ways on which requests reach the servers. Each counts its requests by itself. The numbers are stored.</summary>
internal enum RequestChannel { Socket = 0, Http = 1, Lobby = 2 }
