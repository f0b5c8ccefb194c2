function(lumidor_bank_sounds bank)
endfunction()
