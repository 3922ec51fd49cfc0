namespace Vandrix;

/// <summary>How a device signs in. The save keeps the number.</summary>
public enum EOrvLoginType { None, Guest, Google, GameCenter, Facebook, Error }
