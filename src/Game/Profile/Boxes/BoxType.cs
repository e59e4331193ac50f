namespace Lanternwood.Game;

/// <summary>The shop's boxes: free, brave, master, ten-draw. Other rewards borrow their pictures.</summary>
public enum BoxType { 免费宝箱, 勇者宝箱, 大师宝箱, 连抽宝箱 }
