namespace Lanternwood.Game;

public enum GameLoginRequestResult { Success, Error_NotLogin, Error_Network, Error_Token, Error_Other }
