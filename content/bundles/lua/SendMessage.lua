-- Sends a message of the game on the public channel: the numbers of its kind, and then what `add` puts in.
local publicCommand = 209

return function(protocol, kind, add)
    local net = DAvevorizi.NetworkMgr.Instance:GetNetClient()
    net:PacketPrepare(publicCommand)
    net:PacketAddI(protocol, 1)
    net:PacketAddI(kind, 1)
    if add then add(net) end
    net:PacketSend()
end
