namespace Engine;

/// <summary>What the player steers with. The mouse belongs to the keyboard.</summary>
public enum InputDevice { Keyboard, Gamepad, Touch }
