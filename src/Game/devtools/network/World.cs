namespace world;

/// <summary>A list of the servers that a player can choose from, with the versions that they ask for.</summary>
public sealed class World
{
    public List<string> ios_version = [], Wqandroid_version = [];
    public string ios_new_version = "", Wqandroid_new_version = "", force_update_msg = "";
    public string ios_update_storeUrl = "", wq_update_storeUrl = "";
    public List<Server> worlds = [];
}

/// <summary>One of them, and when it rests.</summary>
public sealed class Server
{
    public int id, assetbundle, slb_port, server_state;
    public string slb_address = "", restrict_version = "";
    public string maintenance_start_time = "", maintenance_end_time = "", maintenance_msg = "", maintenance_news = "";
    public bool is_maintenance, is_visible, is_openTraffic = true;
}
